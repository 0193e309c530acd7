import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ReminderList } from '../api';
import type { Checklist, Note, Project } from '../records';
import * as caches from './index';

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));
afterEach(() => {
  caches.clearResourceCaches();
  caches.clearReminderCache();
  vi.useRealTimers();
});

const note = (fields: object) => fields as unknown as Note;

test('a shorter copy of a record leaves the fields it lacks', () => {
  caches.cacheNote(note({ _id: 7, title: 'Plan', status: 'active' }));
  caches.cacheNote(note({ _id: '7', richContent: '<p>x</p>', status: null }));
  expect(caches.getCachedNotes()).toEqual([
    { _id: '7', title: 'Plan', richContent: '<p>x</p>', status: null },
  ]);

  const nameless = { name: 'No id' } as Project;
  expect(caches.cacheProject(nameless)).toBe(nameless);
  const list = [{ _id: 'c', fileName: 'List' } as Checklist];
  expect(caches.cacheChecklists(list)).toBe(list);
  expect(caches.getCachedChecklist('c')).toEqual(list[0]);
  expect(caches.getCachedProjectTasks('p')).toBeUndefined();
});

test('a note created in the last minute joins the lists of its workspace', () => {
  const ids = (notes: Note[]) => notes.map(({ _id }) => _id).join(' ');
  caches.rememberRecentNoteCreation(note({ _id: 'a', workspaceId: { _id: 'w1' } }));
  caches.rememberRecentNoteCreation(note({ _id: 'b', workspaceId: 'w2' }));
  expect(ids(caches.mergeRecentNoteCreations([note({ _id: 'x' })], 'w1'))).toBe('x a');
  expect(ids(caches.mergeRecentNoteCreations())).toBe('a b');

  // Once the server has listed the note, only the server's lists count.
  caches.mergeRecentNoteCreations([note({ _id: 'a' })]);
  vi.advanceTimersByTime(59_999);
  expect(ids(caches.mergeRecentNoteCreations())).toBe('b');
  vi.advanceTimersByTime(1);
  expect(ids(caches.mergeRecentNoteCreations())).toBe('');
});

const listOf = (title: string): ReminderList => ({ items: [{ _id: title, title }] });

test('one request answers everybody who asks for the same reminders', async () => {
  const fetcher = vi.fn(async () => listOf('a'));
  const asked = [{ limit: 100 }, { workspaceId: '', limit: 100 }].map((query) =>
    caches.cachedReminders(query, fetcher, { fresh: true }),
  );
  expect(await Promise.all(asked)).toEqual([listOf('a'), listOf('a')]);
  vi.advanceTimersByTime(44_999);
  await caches.cachedReminders({ limit: 100 }, fetcher);
  expect(fetcher).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(1);
  await expect(
    caches.cachedReminders({ limit: 100 }, () => Promise.reject(new Error('no connection'))),
  ).rejects.toThrow();
  expect(caches.peekCachedReminders({ limit: 100 })).toEqual(listOf('a'));
});

test('a change drops the answers of its workspace and those of none', async () => {
  const queries = [{ limit: 1 }, { workspaceId: 'w1' }, { workspaceId: 'w10' }];
  for (const query of queries) await caches.cachedReminders(query, async () => listOf('old'));
  const heard = vi.fn();
  const stop = caches.subscribeReminderChanges(heard);
  caches.invalidateReminders('w1');
  stop();
  expect(queries.map((query) => caches.peekCachedReminders(query) !== null)).toEqual([false, false, true]);
  expect(heard).toHaveBeenCalledExactlyOnceWith('w1');
});

test("a late answer of one user's session is not kept for the next", async () => {
  let answer = (_list: ReminderList) => {};
  const late = caches.cachedReminders({}, () => new Promise((resolve) => (answer = resolve)));
  caches.clearReminderCache();
  const next = await caches.cachedReminders({}, async () => listOf('next'));
  answer(listOf('previous'));
  await late;
  expect([next, caches.peekCachedReminders({})]).toEqual([listOf('next'), listOf('next')]);
});
