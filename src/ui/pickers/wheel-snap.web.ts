import type { ViewStyle } from 'react-native';
import { ROW_HEIGHT } from './wheel';

// A browser snaps each row to the list's top edge. The padding moves that to the middle row.
export const wheelSnap = {
  pagingEnabled: true,
  style: { scrollPaddingTop: ROW_HEIGHT } as ViewStyle,
};
