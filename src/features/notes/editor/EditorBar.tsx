import { Pressable, StyleSheet, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import type { Format, FormatState, SelectedText } from '../page/messages';
import { useBarColors } from './bar-colors';
import { FormatBar } from './FormatBar';

/** The first stands for no colour: stored as a colour, it couldn't be read in the other theme. */
export const TEXT_PALETTE = ['#20242A', '#D95B70', '#D99032', '#27896B', '#4F6FAF', '#825CA8'] as const;

type Props = {
  formats: FormatState;
  isPaletteOpen: boolean;
  onFormat: (format: Format, value?: string | number, selected?: SelectedText | null) => void;
  onMarkdown: () => void;
  onPalette: () => void;
  onColor: (color: string | null) => void;
};

export function EditorBar({ formats, isPaletteOpen, onFormat, onMarkdown, onPalette, onColor }: Props) {
  const { colors, isDark } = useAppTheme();
  const bar = useBarColors();
  return (
    <View style={[styles.bar, { backgroundColor: bar.ground, borderColor: bar.border }]}>
      <FormatBar formats={formats} onFormat={onFormat} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Markdown formatını zengin metne dönüştür"
        onPress={onMarkdown}
        style={[styles.own, { borderColor: bar.divider }]}
      >
        <Ionicons name="sparkles" size={17} color={isDark ? colors.text : colors.primary} />
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Yazı renklerini göster"
        aria-expanded={isPaletteOpen}
        onPress={onPalette}
        style={[styles.own, { borderColor: bar.divider }, isPaletteOpen && { backgroundColor: bar.active }]}
      >
        <Ionicons name="color-palette-outline" size={20} color={bar.icon} />
      </Pressable>
      {isPaletteOpen && (
        <View style={[styles.palette, { backgroundColor: bar.ground, borderColor: bar.paletteBorder }]}>
          {TEXT_PALETTE.map((color, place) => {
            const shown = isDark && place === 0 ? colors.text : color;
            return (
              <Pressable
                key={color}
                accessibilityRole="button"
                accessibilityLabel={`Yazı rengini ${shown} yap`}
                hitSlop={5}
                onPress={() => onColor(place === 0 ? null : color)}
                style={[styles.color, { backgroundColor: shown }]}
              />
            );
          })}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    zIndex: 2,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  own: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderLeftWidth: StyleSheet.hairlineWidth,
  },
  palette: {
    position: 'absolute',
    top: 42,
    right: 6,
    flexDirection: 'row',
    gap: 10,
    padding: 8,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    boxShadow: '0px 2px 8px rgba(0, 0, 0, 0.18)',
  },
  color: {
    width: 21,
    height: 21,
    borderRadius: 10.5,
    borderWidth: 2,
    borderColor: 'rgba(255, 255, 255, 0.9)',
  },
});
