import { View } from 'react-native';
import type { BranchLineProps } from './BranchLine';

/** A browser draws a gradient by itself, without measuring each line first. */
export const BranchLine = ({ colors, style }: BranchLineProps) => (
  <View style={[style, { backgroundImage: `linear-gradient(${colors})` } as object]} />
);
