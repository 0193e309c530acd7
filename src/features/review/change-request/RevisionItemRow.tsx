import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { ChecklistItem } from '@/data/records';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback, shownText } from '@/ui/widgets';

type Props = {
  item: Pick<ChecklistItem, 'text' | 'done'>;
  isChosen: boolean;
  disabled: boolean;
  onPress: () => void;
};

export function RevisionItemRow({ item, isChosen, disabled, onPress }: Props) {
  const { colors, isDark } = useAppTheme();
  const { danger, muted, text } = colors;
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={shownText(item.text)}
      aria-checked={isChosen}
      disabled={disabled}
      onPress={() => {
        hapticFeedback.selection();
        onPress();
      }}
      style={[styles.row, disabled && styles.disabled]}
    >
      <View
        style={[
          styles.box,
          isChosen ? { backgroundColor: danger, borderColor: danger } : { borderColor: colors.subtleText },
        ]}
      >
        {isChosen && <Ionicons name="arrow-undo" size={13} color={isDark ? colors.bg : colors.surface} />}
      </View>
      <Text numberOfLines={2} style={[styles.text, { color: isChosen ? danger : item.done ? text : muted }]}>
        {shownText(item.text)}
      </Text>
      {item.done && !isChosen && <Ionicons name="checkmark" size={18} color={colors.success} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 42, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  disabled: { opacity: 0.5 },
  box: {
    width: 21,
    height: 21,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 6,
  },
  text: { flex: 1, fontFamily: fonts.regular, fontSize: 14, lineHeight: 19 },
});
