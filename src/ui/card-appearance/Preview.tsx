/*
 * Draws a card of fixed size with sample content, built up in layers. The glow or the gradient
 * frame lies behind, the card's face covers it, and an accent bar lies on the face beneath the
 * content. The effect decides which of these layers exist; with 'none' only the face and its
 * content remain. The gradients, the glow and the dots share one list of colours that has been
 * made fit for drawing first.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { WorkspaceCardEffect } from '@/data/card-appearance';
import {
  APPEARANCE_ACCENT_WIDTH,
  APPEARANCE_BORDER_WIDTH,
  DynamicGradientGlow,
  faceColor,
} from '@/ui/cards/frame';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { previewColors } from './colors';
import { Gradient } from './Gradient';

/**
 * `colors` may hold a half-typed colour, as it comes straight from the draft being edited.
 */
type Props = { effect: WorkspaceCardEffect; colors: readonly string[]; isDark: boolean; title: string };

/**
 * Spread into the sample's style and into the glow's props, which keeps the two the same size.
 */
const SIZE = { width: 184, height: 96 };
const RADIUS = 22;

/** A sample card in the chosen look. */
export function Preview({ effect, colors, isDark, title }: Props) {
  // One unfinished colour replaces the whole list by default ones, so nothing is drawn with an
  // invalid value. A single colour is doubled, and therefore shows as two equal dots.
  const shown = previewColors(colors);
  // The frame's gradient fills the whole sample, and the card is inset by this width so that only
  // a rim of it shows. Taking the width off the radius too keeps the corners parallel: a width of
  // 2 would give the card a radius of 20 inside the frame's 22.
  const frameWidth = effect === 'border' ? APPEARANCE_BORDER_WIDTH : 0;
  return (
    <View style={styles.sample}>
      {effect === 'shadow' && <DynamicGradientGlow colors={shown} {...SIZE} radius={RADIUS} />}
      {effect === 'border' && <Gradient colors={shown} direction="diagonal" style={styles.frame} />}
      <View
        style={[
          styles.card,
          { margin: frameWidth, borderRadius: RADIUS - frameWidth, backgroundColor: faceColor(isDark) },
        ]}
      >
        {effect === 'accent_left' && <Gradient colors={shown} direction="down" style={styles.leftBar} />}
        {effect === 'accent_top' && <Gradient colors={shown} direction="right" style={styles.topBar} />}
        <SampleContent title={title} dots={shown} />
      </View>
    </View>
  );
}

/**
 * Takes its text and line colours from the app's theme, while the card's face follows the `isDark`
 * prop. The two match only if the caller passes the theme's own `isDark`, as the modal does.
 */
function SampleContent({ title, dots }: { title: string; dots: readonly string[] }) {
  const { colors } = useAppTheme();
  const line = { backgroundColor: colors.borderSoft };
  return (
    <>
      <Text numberOfLines={1} style={[styles.title, { color: colors.text }]}>
        {title}
      </Text>
      <View style={[styles.line, styles.longLine, line]} />
      <View style={[styles.line, styles.shortLine, line]} />
      <View style={styles.dots}>
        {dots.slice(0, 3).map((color, place) => (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: two dots may have the same colour.
            key={place}
            style={[
              styles.dot,
              { backgroundColor: color, borderColor: colors.card },
              place > 0 && styles.nextDot,
            ]}
          />
        ))}
      </View>
    </>
  );
}

/**
 * The card hides its overflow so that the accent bars are cut to its rounded corners. The dots'
 * automatic top margin pushes them to the bottom, and each dot after the first overlaps the one
 * before by 5.
 */
const styles = StyleSheet.create({
  sample: {
    ...SIZE,
    borderRadius: RADIUS,
    boxShadow: '0px 4px 10px -5px rgba(24, 49, 55, 0.28)',
  },
  frame: { ...StyleSheet.absoluteFill, borderRadius: RADIUS },
  card: { flex: 1, overflow: 'hidden', paddingHorizontal: spacing.lg, paddingVertical: 13 },
  leftBar: { position: 'absolute', left: 0, top: 0, bottom: 0, width: APPEARANCE_ACCENT_WIDTH },
  topBar: { position: 'absolute', left: 0, top: 0, right: 0, height: APPEARANCE_ACCENT_WIDTH },
  title: { fontFamily: fonts.bold, fontSize: 13, lineHeight: 17 },
  line: { height: 6, borderRadius: 3, marginTop: 7 },
  longLine: { width: '78%' },
  shortLine: { width: '52%' },
  dots: { flexDirection: 'row', marginTop: 'auto' },
  dot: { width: 14, height: 14, borderRadius: 7, borderWidth: 1.5 },
  nextDot: { marginLeft: -5 },
});
