/*
 * Draws the mascot as one SVG from the tables in `figure-data`, choosing its parts by mood and
 * moment. `Shapes` draws the fixed parts, while `Eyes` uses animated ellipses when the caller
 * passes `blinkProps`. No animation starts here, so the owner of those props decides when the eyes
 * move.
 */
import { useId } from 'react';
import Animated from 'react-native-reanimated';
import Svg, { Defs, Ellipse, LinearGradient, Stop } from 'react-native-svg';
import {
  KELPO_BODY,
  KELPO_BODY_GRADIENT,
  KELPO_EYES,
  KELPO_FACES,
  KELPO_NIGHT_CAP,
  KELPO_VIEW_HEIGHT,
  KELPO_VIEW_WIDTH,
  kelpoArms,
  kelpoArmY,
  kelpoCoffee,
  kelpoHasOpenEyes,
  kelpoShowsCoffee,
  kelpoShowsNightCap,
} from './figure-data';
import { Shapes } from './Shapes';
import type { KelpoMoment, KelpoMood } from './shape';
import type { BlinkProps } from './useBlink';

const AnimatedEllipse = Animated.createAnimatedComponent(Ellipse);

type Props = { size: number; mood?: KelpoMood; moment?: KelpoMoment; blinkProps?: BlinkProps };

/**
 * Keeps the 64 by 76 proportions of the drawing: a size of 48 gives a height of 57.
 */
export const kelpoHeight = (size: number): number => (size * KELPO_VIEW_HEIGHT) / KELPO_VIEW_WIDTH;

/** The mascot, standing still. With `blinkProps` its eyes blink. */
export function KelpoFigure({ size, mood = 'idle', moment = 'day', blinkProps }: Props) {
  // The arms and the mug share this height, so the mug stays at the hand.
  const armY = kelpoArmY(mood, moment);
  // In a browser, two figures with one id would share the first one's gradient, even if its page is hidden.
  const gradient = KELPO_BODY_GRADIENT.id + useId();
  // The fill is compared as a whole string, and the shape is copied because all figures share
  // `KELPO_BODY`.
  const body = KELPO_BODY.map((shape) =>
    shape.fill === `url(#${KELPO_BODY_GRADIENT.id})` ? { ...shape, fill: `url(#${gradient})` } : shape,
  );
  // Later elements cover earlier ones: the arms lie behind the body, the cap over the head.
  return (
    <Svg width={size} height={kelpoHeight(size)} viewBox={`0 0 ${KELPO_VIEW_WIDTH} ${KELPO_VIEW_HEIGHT}`}>
      <Defs>
        <LinearGradient id={gradient} x1="0" y1="0" x2="0" y2="1">
          {KELPO_BODY_GRADIENT.stops.map(({ offset, color }) => (
            <Stop key={offset} offset={offset} stopColor={color} />
          ))}
        </LinearGradient>
      </Defs>
      <Shapes shapes={[kelpoArms(armY), ...body]} />
      {kelpoHasOpenEyes(mood) && <Eyes blinkProps={blinkProps} />}
      <Shapes shapes={KELPO_FACES[mood] ?? KELPO_FACES.idle} />
      {kelpoShowsCoffee(mood, moment) && <Shapes shapes={[kelpoCoffee(armY)]} />}
      {kelpoShowsNightCap(mood, moment) && <Shapes shapes={KELPO_NIGHT_CAP} />}
    </Svg>
  );
}

function Eyes({ blinkProps }: { blinkProps?: BlinkProps }) {
  if (!blinkProps) return <Shapes shapes={KELPO_EYES} />;
  // `tag` and `children` aren't attributes of an ellipse. The eyes differ in `cx`, which makes it
  // a usable key.
  return KELPO_EYES.map(({ tag, children, ...eye }) => (
    <AnimatedEllipse key={eye.cx} {...eye} animatedProps={blinkProps} />
  ));
}
