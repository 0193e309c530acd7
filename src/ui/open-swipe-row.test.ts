import { expect, test, vi } from 'vitest';
import {
  captureSwipeRowAtGestureStart,
  clearOpenSwipeRow,
  closeOpenSwipeRow,
  closeSwipeRowFromGesture,
  rowTouched,
  setOpenSwipeRow,
} from './open-swipe-row';

const row = () => ({ close: vi.fn() });

test('one row is open at a time, and a touch outside closes it', () => {
  const [first, second] = [row(), row()];
  setOpenSwipeRow(first);
  setOpenSwipeRow(second);
  expect([first, second].map(({ close }) => close.mock.calls.length)).toEqual([1, 0]);

  clearOpenSwipeRow(first);
  rowTouched(second);
  closeOpenSwipeRow();
  expect(second.close).not.toHaveBeenCalled();
  closeOpenSwipeRow();
  expect(second.close).toHaveBeenCalledOnce();
  clearOpenSwipeRow(second);
});

test('a gesture closes the row that was open when it began, once', () => {
  const open = row();
  expect(closeSwipeRowFromGesture()).toBe(false);

  setOpenSwipeRow(open);
  captureSwipeRowAtGestureStart();
  clearOpenSwipeRow(open);
  expect([closeSwipeRowFromGesture(), closeSwipeRowFromGesture()]).toEqual([true, false]);
  expect(open.close).toHaveBeenCalledOnce();

  captureSwipeRowAtGestureStart();
  expect(closeSwipeRowFromGesture()).toBe(false);
});
