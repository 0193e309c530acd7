/*
 * Shows that work is going on: a mascot, an animated icon, a title, an optional subtitle and three
 * pulsing dots. The loader type chooses the accent colour, the icon and the default texts, while
 * given texts take precedence. It stands either in the flow of a screen, where it lets touches
 * through, or as an overlay with a raised card. It keeps no timer, so it stays until the caller
 * hides or removes it.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { KelpoLoading } from '@/ui/mascot';
import { type ColorPalette, fonts, spacing, useAppTheme } from '@/ui/theme';
import { AnimatedIcon } from './AnimatedIcon';
import type { LoaderTexts } from './busy-run';
import { knownLoaderType, LOADER_LOOKS } from './loader-types';
import { PulseDot } from './PulseDot';

type Props = LoaderTexts & {
  visible?: boolean;
  /** One of the loader types; any other is drawn as "loading". */
  type?: string;
  size?: 'normal' | 'small';
  /** Covers the whole window and takes every touch. */
  overlay?: boolean;
};

export default function AppLoader({
  visible = true,
  type = 'loading',
  title,
  subtitle,
  size = 'normal',
  overlay = false,
}: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const styles = createStyles(colors);
  // Comes after the hooks, which React needs in the same order on every render. Returning null
  // removes the animated view, and that starts its 180 ms fade-out.
  if (!visible) return null;

  // Must come before the lookups below: `type` may be any string, and an unknown one has no entry
  // in `LOADER_LOOKS` and no texts of its own.
  const known = knownLoaderType(type);
  const accent = colors[LOADER_LOOKS[known].tone];
  // An empty title counts as none, because of `||`. With no title and the type "loading", the text
  // is that of `appLoader.loading.title`. It is also the label that screen readers get for the
  // whole card.
  const heading = title || t(`appLoader.${known}.title`);
  // The small size leaves out the subtitle, even a given one, and halves the vertical padding from
  // 20 to 10.
  const isSmall = size === 'small';

  return (
    <Animated.View
      entering={FadeIn.duration(220)}
      exiting={FadeOut.duration(180)}
      style={overlay ? styles.overlay : styles.inline}
      accessibilityViewIsModal={overlay}
    >
      <View
        style={[styles.card, isSmall && styles.smallCard, overlay && styles.raisedCard]}
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={heading}
        accessibilityLiveRegion="polite"
      >
        <View style={styles.work}>
          <KelpoLoading lineColor={accent} tilt={9} />
          <AnimatedIcon type={known} accent={accent} />
        </View>
        <Text style={styles.title}>{heading}</Text>
        {!isSmall && <Text style={styles.subtitle}>{subtitle || t(`appLoader.${known}.subtitle`)}</Text>}
        <View style={styles.dots}>
          {[0, 1, 2].map((index) => (
            <PulseDot key={index} index={index} accent={accent} />
          ))}
        </View>
      </View>
    </Animated.View>
  );
}

/**
 * Takes the palette as an argument, so the colours follow a change of theme at the next drawing.
 */
const createStyles = (colors: ColorPalette) =>
  StyleSheet.create({
    overlay: {
      ...StyleSheet.absoluteFill,
      zIndex: 999,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.frost,
    },
    inline: { alignItems: 'center', pointerEvents: 'none' },
    card: { alignItems: 'center', paddingVertical: 20, paddingHorizontal: 20 },
    smallCard: { paddingVertical: 10 },
    raisedCard: {
      minWidth: 220,
      borderRadius: 24,
      backgroundColor: colors.card,
      shadowColor: colors.primaryDark,
      shadowOffset: { width: 0, height: 8 },
      shadowRadius: 20,
      shadowOpacity: 0.08,
      elevation: 6,
    },
    work: { flexDirection: 'row', alignItems: 'flex-end', left: -18 },
    title: {
      marginTop: spacing.sm,
      fontFamily: fonts.semibold,
      fontSize: 15,
      textAlign: 'center',
      color: colors.text,
    },
    subtitle: {
      marginTop: 6,
      fontFamily: fonts.regular,
      fontSize: 12,
      textAlign: 'center',
      color: colors.muted,
    },
    dots: { flexDirection: 'row', gap: 6, marginTop: spacing.lg },
  });
