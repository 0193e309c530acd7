/*
 * Draws a card's background as one SVG: the filled outline first, then a gradient border or an
 * accent bar over it. The appearance's effect selects the decoration, and the gradient and clip
 * shape are defined only when one is drawn. The "shadow" effect leaves the face plain, since
 * `FolderCard` draws that one as a glow.
 */
import { useId } from 'react';
import { StyleSheet } from 'react-native';
import Svg, { ClipPath, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import type { WorkspaceCardAppearance } from '@/data/card-appearance';
import {
  APPEARANCE_ACCENT_WIDTH,
  APPEARANCE_BORDER_WIDTH,
  CARD_RADIUS,
  gradientStops,
  roundedOutline,
  type Size,
} from './geometry';

type Props = { size: Size; color: string; appearance: WorkspaceCardAppearance | null };

/**
 * A stroke is centred on its path, so the border's path is moved inwards by half its width to keep
 * the whole line inside the outline.
 */
const HALF_STROKE = APPEARANCE_BORDER_WIDTH / 2;

/** The card's surface, with the border or accent line that its workspace's appearance asks for. */
export function CardFace({ size, color, appearance }: Props) {
  // The id must be unique, as several cards are on screen at once, and is stripped to letters and
  // digits for use inside `url(#…)`.
  const id = useId().replace(/[^a-z0-9]/gi, '');
  const outline = roundedOutline(size, CARD_RADIUS);
  const { width, height } = size;
  // Without colours the gradient would have no stops, so any effect then counts as "none".
  const effect = appearance?.colors?.length ? appearance.effect : 'none';
  // Undefined for effects other than the two accents. Each gradient runs along its bar; the
  // border's runs from corner to corner.
  const accent = {
    accent_left: { bar: { width: APPEARANCE_ACCENT_WIDTH, height }, end: { x2: 0, y2: height } },
    accent_top: { bar: { width, height: APPEARANCE_ACCENT_WIDTH }, end: { x2: width, y2: 0 } },
  }[effect as string];
  const gradientEnd = accent?.end ?? { x2: width, y2: height };

  return (
    <Svg viewBox={`0 0 ${width} ${height}`} preserveAspectRatio="none" style={styles.layer}>
      {(accent || effect === 'border') && (
        <Defs>
          <LinearGradient id={`color${id}`} x1={0} y1={0} {...gradientEnd} gradientUnits="userSpaceOnUse">
            {gradientStops(appearance?.colors ?? []).map((stop) => (
              <Stop key={stop.offset} offset={stop.offset} stopColor={stop.color} />
            ))}
          </LinearGradient>
          <ClipPath id={`face${id}`}>
            <Path d={outline} />
          </ClipPath>
        </Defs>
      )}
      <Path d={outline} fill={color} />
      {effect === 'border' && (
        <Path
          d={roundedOutline(size, CARD_RADIUS - HALF_STROKE, HALF_STROKE)}
          fill="none"
          stroke={`url(#color${id})`}
          strokeWidth={APPEARANCE_BORDER_WIDTH}
        />
      )}
      {accent && (
        <G clipPath={`url(#face${id})`}>
          <Rect x={0} y={0} {...accent.bar} fill={`url(#color${id})`} />
        </G>
      )}
    </Svg>
  );
}

// A little larger than the card, so that no seam shows between the face and its shadow.
const styles = StyleSheet.create({
  layer: { position: 'absolute', top: -0.5, left: -0.1, right: -0.1, bottom: -0.1, pointerEvents: 'none' },
});
