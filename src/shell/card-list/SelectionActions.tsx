import { Pressable, StyleSheet, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { HEADER_ICON_SIZE } from '@/ui/theme';

export type SelectionAction = {
  key: string;
  icon: IconName;
  color: string;
  label: string;
  onPress: () => void;
};

/** What the page header offers for the selected cards. */
export function SelectionActions({ actions, disabled }: { actions: SelectionAction[]; disabled: boolean }) {
  return (
    <View style={styles.row}>
      {actions.map(({ key, icon, color, label, onPress }) => (
        <Pressable
          key={key}
          accessibilityRole="button"
          accessibilityLabel={label}
          disabled={disabled}
          hitSlop={{ top: 6, bottom: 6 }}
          onPress={onPress}
          style={({ pressed }) => [styles.button, (pressed || disabled) && styles.dimmed]}
        >
          <Ionicons name={icon} size={HEADER_ICON_SIZE} color={color} />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  button: { width: 38, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  dimmed: { opacity: 0.5 },
});
