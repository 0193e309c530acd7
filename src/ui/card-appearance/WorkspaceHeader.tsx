/*
 * Carries a workspace's card look over to its page header, as a tinted backdrop and a marker
 * before the title. Both first reduce the appearance to its valid colours and draw nothing if none
 * is left. The effect then decides on the extra line: at the bottom for a border, at the top or
 * before the title for an accent.
 */
import { StyleSheet, View } from 'react-native';
import type { WorkspaceCardAppearance } from '@/data/card-appearance';
import { APPEARANCE_ACCENT_WIDTH, APPEARANCE_BORDER_WIDTH } from '@/ui/cards/frame';
import { isColor } from './colors';
import { Gradient } from './Gradient';

type Appearance = WorkspaceCardAppearance | null | undefined;

/**
 * `isColor` accepts capitals only, so the check is made on an upper-case copy, while the colour
 * keeps its own spelling: '#7c5cfc' stays as it is, '#7C5' is dropped. A missing appearance gives
 * an empty list.
 */
const validColors = (appearance: Appearance): string[] =>
  (appearance?.colors ?? []).filter((color) => isColor(color.toUpperCase()));

/**
 * Alpha as two hex digits, appended to a colour of the form #RRGGBB. 4D is 77 of 255, about 30 per
 * cent, and 5C is 92, about 36.
 */
const TINTS = { light: '4D', dark: '5C' };

/**
 * `backgroundColor` has to be #RRGGBB as well, because '00' is appended for the transparent end of
 * the fade. Without it the tint isn't faded.
 */
type BackdropProps = { appearance: Appearance; backgroundColor?: string | null; isDark: boolean };

/** A tint in the workspace's colours behind its page header, fading into the page. */
export function WorkspaceHeaderBackdrop({ appearance, backgroundColor, isDark }: BackdropProps) {
  const colors = validColors(appearance);
  // The only condition for the tint: it is drawn for the effect 'none' too if there are colours.
  if (colors.length === 0) return null;
  const tint = TINTS[isDark ? 'dark' : 'light'];
  return (
    <View style={styles.backdrop}>
      <Gradient colors={colors.map((color) => color + tint)} direction="right" style={styles.layer} />
      {!!backgroundColor && (
        <Gradient colors={[`${backgroundColor}00`, backgroundColor]} direction="down" style={styles.layer} />
      )}
      {appearance?.effect === 'border' && (
        <Gradient colors={colors} direction="right" style={[styles.line, styles.bottomLine]} />
      )}
      {appearance?.effect === 'accent_top' && (
        <Gradient colors={colors} direction="right" style={[styles.line, styles.topBar]} />
      )}
    </View>
  );
}

/** The short line before a workspace's title, shown if its cards have their accent line on the left. */
export function WorkspaceTitleMarker({ appearance }: { appearance: Appearance }) {
  const colors = validColors(appearance);
  if (appearance?.effect !== 'accent_left' || colors.length === 0) return null;
  return <Gradient colors={colors} direction="down" style={styles.marker} />;
}

/**
 * Both the backdrop and the marker let touches through to what lies beneath them.
 */
const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  layer: { ...StyleSheet.absoluteFill },
  line: { position: 'absolute', left: 0, right: 0 },
  bottomLine: { bottom: 0, height: APPEARANCE_BORDER_WIDTH },
  topBar: { top: 0, height: APPEARANCE_ACCENT_WIDTH },
  marker: {
    width: APPEARANCE_ACCENT_WIDTH,
    height: 22,
    marginLeft: 2,
    borderRadius: APPEARANCE_ACCENT_WIDTH / 2,
    pointerEvents: 'none',
  },
});
