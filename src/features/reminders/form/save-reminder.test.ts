/*
 * Fills the reminder cache with two payloads, one from checklist item 'one' and one without a
 * source in workspace 'w', then asks `hasArrived` about five attempts.
 */
import { expect, test } from 'vitest';
import { cachedReminders } from '@/data/resource-caches';
import { type FormValues, initialValues, payloadOf } from './form-values';
import { hasArrived } from './save-reminder';

test('a reminder on its way counts as arrived only if the one that is there rings alike, for the same item or workspace', async () => {
  const item = (itemId?: string) => ({
    mode: 'create' as const,
    source: { type: 'checklistItem' as const, id: 'list', itemId },
  });
  const payload = (itemId: string, changed: Partial<FormValues> = {}) =>
    payloadOf({ ...initialValues(item(itemId), 0), title: 'Call', ...changed }, item(itemId), 'w');
  const alone = (workspaceId: string) =>
    payloadOf({ ...initialValues({}, 0), title: 'Call' }, {}, workspaceId);
  // `hasArrived` peeks with the same `{ limit: 100 }`, so the list has to be cached under it.
  await cachedReminders({ limit: 100 }, async () => ({ items: [payload('one'), alone('w')] }) as never);
  const attempts = [
    payload('one'),
    payload('two'),
    payload('one', { alertType: 'alarm' }),
    alone('w'),
    alone('v'),
  ];
  const arrived = attempts.map((each) => hasArrived({ id: 'op', payload: each }));
  // 'two' differs in its item, the alarm in its alert type, and 'v' in its workspace, which is
  // compared only without a source.
  expect(arrived).toEqual([true, false, false, true, false]);
});
