/*
 * Draws a horizontal gradient through stacked translucent bands, in an SVG that covers just the
 * lowest part of the card and the area around it. `FolderCard` renders it before the face, which
 * therefore hides what lies behind the card.
 */
import { useId } from 'react';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { gradientStops } from './geometry';
import { glowBands, glowColors, glowRadius } from './glow';

type Props = {
  colors: readonly string[];
  width: number;
  height: number;
  radius: number;
};

const SPILL = 24;
const OPACITY = 0xf2 / 0xff;

/** The coloured shadow that lies under a card and shows below its bottom edge. */
export function DynamicGradientGlow({ colors, width, height, radius }: Props) {
  const gradient = `glow${useId().replace(/[^a-z0-9]/gi, '')}`;
  const valid = glowColors(colors);
  // Covers colours that `glowColors` all rejects and a card without a size.
  if (valid.length === 0 || width <= 0 || height <= 0) return null;
  const corner = glowRadius(radius, height);
  // The view box keeps the card's own coordinates. With a width and height of 180 and a corner of
  // 20, the drawing starts at y = 140, measures 228 by 64 and ends 24 points below the card.
  const top = height - 2 * corner;
  const box = { width: width + 2 * SPILL, height: 2 * corner + SPILL };
  return (
    <Svg
      {...box}
      viewBox={`${-SPILL} ${top} ${box.width} ${box.height}`}
      style={{ position: 'absolute', left: -SPILL, top, pointerEvents: 'none' }}
    >
      <Defs>
        <LinearGradient id={gradient} x1={0} y1={0} x2={width} y2={0} gradientUnits="userSpaceOnUse">
          {gradientStops(valid).map(({ offset, color }) => (
            <Stop key={offset} offset={offset} stopColor={color} stopOpacity={OPACITY} />
          ))}
        </LinearGradient>
      </Defs>
      {glowBands({ width, height }, corner).map(({ radius: rx, opacity: share, ...band }) => (
        <Rect key={`${band.x}`} {...band} rx={rx} fill={`url(#${gradient})`} opacity={share} />
      ))}
    </Svg>
  );
}
