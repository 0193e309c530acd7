import { Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { useHomeLook } from '../look/HomeLook';

/** A line that stands in place of a day's rows. */
export function StatusLine({ icon, children }: { icon: IconName; children: string }) {
  const { palette, styles } = useHomeLook();
  return (
    <View style={styles.allClear}>
      <View style={styles.allClearIcon}>
        <Ionicons name={icon} size={16} color={palette.accent} />
      </View>
      <Text style={styles.allClearText}>{children}</Text>
    </View>
  );
}
