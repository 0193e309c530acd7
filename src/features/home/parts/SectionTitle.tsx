import { Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { useHomeLook } from '../look/HomeLook';

type Props = { icon: IconName; color: string; tint: string; children: string };

export function SectionTitle({ icon, color, tint, children }: Props) {
  const { styles } = useHomeLook();
  return (
    <View style={styles.sectionTitleRow}>
      <View style={[styles.sectionIcon, { backgroundColor: tint }]}>
        <Ionicons name={icon} size={13} color={color} />
      </View>
      <Text accessibilityRole="header" style={styles.sectionTitle}>
        {children}
      </Text>
    </View>
  );
}
