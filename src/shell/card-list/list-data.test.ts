/*
 * Checks how the list data merges a read with what happened before or during it: cards that have
 * left, and newer copies from the cache.
 */
import { expect, test } from 'vitest';
import type { Task } from '@/data/records';
import { startPhone } from '@/data/testing/phone';
import { createListData } from './list-data';

test('a task that has left the archive stays away when the archive is opened without a connection', async () => {
  const list = createListData();
  const tasks = [{ _id: 'roof' }, { _id: 'door' }] as Task[];
  // A null for `archivedTasks` stands for an archive that couldn't be read, in which case the
  // tasks shown before are kept, without the departed ones.
  const open = (read: Task[] | null) =>
    list.open({ filter: {}, read: async () => ({ data: null, archivedTasks: read }) });
  await open(tasks);
  list.departures.confirm(['task-roof']);
  await open(null);
  // The size is 0 because the second read began after the card was confirmed, and so forgets it
  // once applied.
  expect([list.get().archivedTasks, list.departures.get().size]).toEqual([[{ _id: 'door' }], 0]);
});

test('a change made while the list is being read stays on the screen', async () => {
  const ada = 'ada@example.org';
  const phone = await startPhone({ people: [{ email: ada }], projects: [{ name: 'House', owner: ada }] });
  await phone.signIn(ada);
  const { api, refreshAppData } = phone.app;
  const data = (await refreshAppData({ force: true }))!;
  // The app that has just started has modules of its own.
  const list = (await import('./list-data')).createListData();
  list.watch();
  const read = async () => {
    // The watcher brings "Home" while the read is still running. The read then returns the older
    // `data`, which must not replace it.
    await api.updateProject(data.projects[0]!._id, 'Home');
    return { data };
  };
  await list.open({ filter: {}, read });
  expect(list.get().data?.projects).toMatchObject([{ name: 'Home' }]);
});
