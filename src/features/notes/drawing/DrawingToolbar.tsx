import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { shownInk } from '@/ui/theme/ink';
import { PALETTE, WIDTHS } from './pens';

type Props = {
  color: string;
  onColorChange: (color: string) => void;
  strokeWidth: number;
  onWidthChange: (width: number) => void;
  onUndo: () => void;
  onClear: () => void;
};

/** The pen's colours and widths, with buttons to undo a stroke and to clear the drawing. */
export function DrawingToolbar({ color, onColorChange, strokeWidth, onWidthChange, onUndo, onClear }: Props) {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const isNarrow = useWindowDimensions().width < 366;
  const paper = isDark
    ? { backgroundColor: '#29251F', borderColor: '#494238' }
    : { backgroundColor: '#F6F1EA', borderColor: '#DDD5CA' };

  const button = (label: string, icon: IconName, iconColor: string, onPress: () => void) => (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={[styles.button, { backgroundColor: colors.surface }]}
    >
      <Ionicons name={icon} size={18} color={iconColor} />
    </Pressable>
  );

  return (
    <View style={[styles.bar, paper, isNarrow && styles.narrow]}>
      {PALETTE.map((pen) => {
        const ink = shownInk(pen, isDark);
        const isChosen = ink === color;
        return (
          <Pressable
            key={pen}
            accessibilityRole="radio"
            accessibilityLabel={pen}
            aria-checked={isChosen}
            hitSlop={4}
            onPress={() => onColorChange(pen)}
            style={[
              styles.dot,
              { backgroundColor: ink, borderColor: colors.surface },
              isChosen && { borderColor: colors.primary, transform: [{ scale: 1.15 }] },
            ]}
          />
        );
      })}
      {WIDTHS.map((width) => (
        <Pressable
          key={width}
          accessibilityRole="radio"
          accessibilityLabel={`${width} px`}
          aria-checked={width === strokeWidth}
          onPress={() => onWidthChange(width)}
          style={[styles.width, width === strokeWidth && { backgroundColor: isDark ? '#403849' : '#E8E0F1' }]}
        >
          <View style={{ width: 19, height: width, borderRadius: width / 2, backgroundColor: color }} />
        </Pressable>
      ))}
      {button(t('blankNote.accessibility.undoDrawing'), 'arrow-undo', colors.text, onUndo)}
      {button(t('blankNote.accessibility.clearDrawing'), 'trash-outline', colors.danger, onClear)}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    minHeight: 40,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  narrow: { gap: 0, justifyContent: 'space-between' },
  dot: { width: 22, height: 22, borderRadius: 11, borderWidth: 2 },
  width: { width: 28, height: 30, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  button: { width: 32, height: 32, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
});
