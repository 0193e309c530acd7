import { expect, test, vi } from 'vitest';
import { closeOpenSwipeRow, rowClosed, rowOpened, rowTouched } from './open-rows';

const row = () => ({ close: vi.fn() });

test('one row is open at a time, and a touch outside closes it', () => {
  const [first, second] = [row(), row()];
  rowOpened(first);
  rowOpened(second);
  expect([first, second].map(({ close }) => close.mock.calls.length)).toEqual([1, 0]);

  rowClosed(first);
  rowTouched(second);
  closeOpenSwipeRow();
  expect(second.close).not.toHaveBeenCalled();
  closeOpenSwipeRow();
  expect(second.close).toHaveBeenCalledOnce();
});
