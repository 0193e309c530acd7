/*
 * Describes the welcome bubble, the card of guide steps, the feature tiles and the tips as plain
 * style objects, coloured from the palette. Cards and tiles spread the shared surface first, so
 * what follows it wins, as the small bottom left radius of the bubble does. Entries such as
 * guideStepNext, guideCircleDone and guideNumberNext hold only what differs from their base and
 * must come after it in a style array. Two tiles fit in a row: twice 47% leaves 6% for the gap of
 * 10, enough from a width of about 167, while a third tile wraps.
 */
import { fonts } from '@/ui/theme';
import type { HomePalette } from './palette';
import type { Named, Surface } from './surface';

/**
 * The shape shared by the circles of the guide steps, kept outside the function because it needs
 * no colour. The radius of 12 is half of 24, so change the two together or the circle becomes a
 * rounded square. The const assertion keeps 'center' a literal type; widened to string, it would
 * fail the check against Named below. React Native counts borders within the width, so the 1.5
 * border of the next step leaves the size at 24.
 */
const circle = {
  width: 24,
  height: 24,
  borderRadius: 12,
  alignItems: 'center',
  justifyContent: 'center',
} as const;

/** What a new account sees. */
export const guideStyles = (palette: HomePalette, surface: Surface) =>
  ({
    welcomeHero: { flexDirection: 'row', alignItems: 'flex-end', gap: 16 },
    welcomeBubble: { ...surface, flex: 1, padding: 14, gap: 4, borderBottomLeftRadius: 4 },
    // Points at the mascot.
    welcomeBubbleTail: {
      position: 'absolute',
      left: -6,
      bottom: 10,
      width: 10,
      height: 10,
      borderLeftWidth: 1,
      borderBottomWidth: 1,
      borderColor: palette.line,
      backgroundColor: palette.card,
      transform: [{ rotate: '45deg' }],
    },
    welcomeTitle: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 20, color: palette.text },
    welcomeText: { fontFamily: fonts.medium, fontSize: 13, lineHeight: 19, color: palette.muted },

    guideCard: { ...surface, padding: 14, gap: 10 },
    guideHeader: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    guideLead: { fontFamily: fonts.medium, fontSize: 12, lineHeight: 18, color: palette.muted },
    guideBar: { height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: palette.track },
    barFill: { height: 4, borderRadius: 2, backgroundColor: palette.accent },
    guideSteps: { gap: 4 },
    guideStep: {
      minHeight: 56,
      padding: 8,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 12,
    },
    guideStepNext: { backgroundColor: palette.accentTint },
    guideStepTop: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 2 },
    guideCircle: { ...circle, borderWidth: 1, borderColor: palette.faint },
    guideCircleDone: { borderColor: palette.accent, backgroundColor: palette.accent },
    guideCircleNext: { borderWidth: 1.5, borderColor: palette.accent },
    guideNumber: { fontFamily: fonts.bold, fontSize: 11, color: palette.faint },
    guideNumberNext: { color: palette.accent },
    guideText: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 13, lineHeight: 18, color: palette.text },
    guideDesc: { fontFamily: fonts.medium, fontSize: 11, lineHeight: 16, color: palette.muted },
    guideBadge: {
      paddingHorizontal: 6,
      paddingVertical: 1,
      borderRadius: 6,
      backgroundColor: palette.accent,
    },
    guideBadgeText: { fontFamily: fonts.bold, fontSize: 9, lineHeight: 13, color: palette.onAccent },

    featureGrid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
    featureTile: { ...surface, flexBasis: '47%', flexGrow: 1, padding: 12, gap: 5 },
    featureIcon: { width: 30, height: 30, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
    featureTitle: { fontFamily: fonts.bold, fontSize: 13, lineHeight: 18, color: palette.text },
    featureDesc: { fontFamily: fonts.medium, fontSize: 11, lineHeight: 16, color: palette.muted },
    guideTips: { ...surface, padding: 14, gap: 12 },
    guideTip: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    guideTipText: { flex: 1, fontFamily: fonts.regular, fontSize: 12, lineHeight: 18, color: palette.text },
  }) as const satisfies Named;
