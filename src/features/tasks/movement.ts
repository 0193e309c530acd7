import { cubicBezier } from 'react-native-reanimated';

/** Begins fast and comes to rest gently, by the third power. */
export const DECELERATE = cubicBezier(0.33, 1, 0.68, 1);
