/*
 * Draws a star as stacked vector layers: a translucent gradient body, a sheen and a wave clipped
 * to the star's shape, the highlight strokes, and an outline on top. The gradients and the clip
 * are declared in `Defs` and reached by id, so the ids made at the start of a render tie the two
 * halves of the drawing together. All shapes share one box of 24 units, and `size` only scales the
 * finished picture.
 */
import { useId } from 'react';
import Svg, { ClipPath, Defs, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';

// A star with rounded points in a box of 24.
const STAR =
  'M12 2.5C12.9 2.5 13.5 3 13.9 3.8L16 8.3L20.9 9C22.6 9.3 23.6 11 22.3 12.4L18.7 16L19.6 21.2C19.9 23.1 18.4 24.3 16.8 23.5' +
  'L12 21L7.2 23.5C5.6 24.3 4.1 23.1 4.4 21.2L5.3 16L1.7 12.4C0.4 11 1.4 9.3 3.1 9L8 8.3L10.1 3.8C10.5 3 11.1 2.5 12 2.5Z';
/**
 * Closed along y = 25, below the star's lowest point, so that only the curved top edge is seen
 * once the star clips it.
 */
const WAVE = 'M0 15C4 13.4 7 16.2 12 14.6C16 13.2 20 13 24 12V25H0Z';
const HIGHLIGHTS = ['M9.2 8.9L11.1 4.9', 'M16.9 9.9L20 10.4'];

/** The star of a pinned card. */
export function SoftPin({ size = 20 }: { size?: number }) {
  // `useId` can return punctuation that breaks a `url(#...)` reference, so only letters and digits
  // are kept. An id per instance stops two stars in one web page from using each other's
  // gradients.
  const id = useId().replace(/[^a-z0-9]/gi, '');
  // The name goes first, so an id starts with a letter: with `r1`, the body's gradient is
  // `bodyr1`.
  const [body, sheen, wave, star] = ['body', 'sheen', 'wave', 'star'].map((name) => name + id);
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Defs>
        <LinearGradient id={body} x1={3} y1={3} x2={21} y2={23} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor="#A4C1C7" />
          <Stop offset={0.48} stopColor="#C1D5D9" />
          <Stop offset={1} stopColor="#8EADB5" />
        </LinearGradient>
        <RadialGradient id={sheen} cx={7} cy={6} rx={14} ry={15} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor="#FFFFFF" stopOpacity={0.72} />
          <Stop offset={0.5} stopColor="#FFFFFF" stopOpacity={0.16} />
          <Stop offset={1} stopColor="#FFFFFF" stopOpacity={0} />
        </RadialGradient>
        <LinearGradient id={wave} x1={5} y1={14} x2={19} y2={24} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor="#D5E4E6" stopOpacity={0.12} />
          <Stop offset={1} stopColor="#91AFB7" stopOpacity={0.32} />
        </LinearGradient>
        <ClipPath id={star}>
          <Path d={STAR} />
        </ClipPath>
      </Defs>
      <G transform="translate(4.8 4) scale(0.6)">
        <Path d={STAR} fill={`url(#${body})`} fillOpacity={0.72} />
        <G clipPath={`url(#${star})`}>
          <Rect width={24} height={25} fill={`url(#${sheen})`} />
          <Path d={WAVE} fill={`url(#${wave})`} />
        </G>
        {HIGHLIGHTS.map((line) => (
          <Path
            key={line}
            d={line}
            stroke="#FFFFFF"
            strokeWidth={0.65}
            strokeLinecap="round"
            strokeOpacity={0.42}
          />
        ))}
        <Path
          d={STAR}
          fill="none"
          stroke={`url(#${body})`}
          strokeWidth={1.25}
          strokeLinejoin="round"
          strokeLinecap="round"
        />
      </G>
    </Svg>
  );
}
