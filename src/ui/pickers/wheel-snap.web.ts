import type { ViewStyle } from 'react-native';
import { ROW_HEIGHT } from './wheel';

// A browser snaps by rows; the space above the first row is not part of any.
export const wheelSnap = {
  pagingEnabled: true,
  style: { scrollPaddingTop: ROW_HEIGHT } as ViewStyle,
};
