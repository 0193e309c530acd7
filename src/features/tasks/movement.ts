import { cubicBezier } from 'react-native-reanimated';

/** Cubic ease-out: starts fast and slows down. */
export const DECELERATE = cubicBezier(0.33, 1, 0.68, 1);
