import { expect, it, vi } from 'vitest';
import {
  captureSwipeRowAtGestureStart,
  clearOpenSwipeRow,
  closeSwipeRowFromGesture,
  setOpenSwipeRow,
} from './open-swipe-row';

it('closes the row that was open when the gesture began, once', () => {
  const [first, second] = [{ close: vi.fn() }, { close: vi.fn() }];
  expect(closeSwipeRowFromGesture()).toBe(false);

  setOpenSwipeRow(first);
  setOpenSwipeRow(second);
  clearOpenSwipeRow(first);
  captureSwipeRowAtGestureStart();
  clearOpenSwipeRow(second);
  expect(closeSwipeRowFromGesture()).toBe(true);
  expect(closeSwipeRowFromGesture()).toBe(false);
  expect(second.close).toHaveBeenCalledOnce();
  expect(first.close).not.toHaveBeenCalled();

  captureSwipeRowAtGestureStart();
  expect(closeSwipeRowFromGesture()).toBe(false);
});
