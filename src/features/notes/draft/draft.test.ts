import { expect, test, vi } from 'vitest';
import { createDraft } from './draft';

test.each([
  ['  Bread \n\n  ', '  Bread '],
  ['one\n\ntwo', 'one\n\ntwo'],
  ['last words  ', 'last words  '],
  ['\n \n', null],
])('%j is handed back as %j, once', (typed, written) => {
  const draft = createDraft('');
  const [onCommit, onCancel] = [vi.fn(), vi.fn()];
  draft.change(typed);
  draft.handTo({ onCommit, onCancel });
  draft.finish();
  draft.finish();
  expect(onCommit.mock.calls).toEqual(written === null ? [] : [[written]]);
  expect(onCancel).toHaveBeenCalledTimes(written === null ? 1 : 0);
});
