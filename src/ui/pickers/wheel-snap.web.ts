import type { ViewStyle } from 'react-native';
import { ROW_HEIGHT } from './wheel';

// A browser snaps each row to the list's top edge. The padding moves that to the middle row. A mouse that selects
// numbers would scroll the wheel to its start.
export const wheelSnap = () => ({
  pagingEnabled: true,
  style: { scrollPaddingTop: ROW_HEIGHT, userSelect: 'none' } as ViewStyle,
});
