/*
 * Fills a box with a linear gradient in one of three named directions, for any number of colours.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

const DIRECTIONS = {
  right: { start: { x: 0, y: 0 }, end: { x: 1, y: 0 } },
  down: { start: { x: 0, y: 0 }, end: { x: 0, y: 1 } },
  diagonal: { start: { x: 0, y: 0 }, end: { x: 1, y: 1 } },
};

type Props = {
  /** At least one; a single colour fills evenly. */
  colors: readonly string[];
  direction: keyof typeof DIRECTIONS;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function Gradient({ colors, direction, style, children }: Props) {
  // LinearGradient needs two colours or more, so a single one is doubled: ['#475569'] becomes that
  // grey twice. An empty list gives 'transparent' twice.
  const [first = 'transparent', second = first, ...others] = colors;
  return (
    <LinearGradient {...DIRECTIONS[direction]} colors={[first, second, ...others]} style={style}>
      {children}
    </LinearGradient>
  );
}
