import { Dimensions, type HostInstance } from 'react-native';
import { type AnchorRect, measureAnchor } from '../anchor';
import { type Insets, type MenuPosition, placeColumn } from './placement';

export const anchoredMenuPosition = (anchor: AnchorRect, count: number, insets: Insets = {}): MenuPosition =>
  placeColumn(anchor, count, insets, Dimensions.get('window'));

/** Reports where a column of `count` buttons fits beside `anchor`, or null if `anchor` is gone. */
export function measureMenuAnchor(
  anchor: HostInstance | null | undefined,
  count: number,
  insets: Insets,
  callback: (position: MenuPosition | null) => void,
): void {
  void measureAnchor(anchor ?? null).then((rect) =>
    callback(rect && anchoredMenuPosition(rect, count, insets)),
  );
}

/** Runs the action of a menu entry. Call it after telling the menu to close. */
export const afterMenuClose = (step?: () => void): void => step?.();
