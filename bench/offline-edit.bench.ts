import { device } from '@/platform/device.node';
import { largeOwner, largeSeed } from '../server/large.ts';
import { startPhone } from '../src/data/testing/phone.ts';
import { measure } from './measure.ts';

// What one offline edit costs: the press itself, and the stored copies that are rewritten behind it.

async function startWith(tasks: number) {
  const seed = largeSeed(Date.now(), 'password');
  const phone = await startPhone({ ...seed, projects: seed.projects?.slice(0, tasks / 50) });
  await phone.signIn(largeOwner);
  const data = await phone.app.refreshAppData({ force: true });
  const [task] = Object.values(data!.tasksByProject).flat();
  const { updateStoredCopies } = await import('../src/data/offline');
  phone.goOffline();
  let count = 0;
  return {
    edit() {
      count += 1;
      return phone.app.api.updateTask({ id: task!._id, title: `Title ${count}` });
    },
    rewriteCopies: () => updateStoredCopies(String(data!.currentUser!._id)),
  };
}

const sql = (text: string) => [...device.databases.values()][0]!.prepare(text);

for (const tasks of [1000, 10_000]) {
  let started: ReturnType<typeof startWith> | undefined;
  // Only one phone runs at a time.
  const phone = () => {
    started ??= startWith(tasks);
    return started;
  };

  measure(`An offline edit at ${tasks} tasks`, {
    prepare: phone,
    work: async () => (await phone()).edit(),
    baseline: () => sql('UPDATE offline_operations SET updated_at = updated_at + 1').run(),
    baselineName: 'writing its row alone',
  });

  measure(`Rewriting the stored copies at ${tasks} tasks`, {
    prepare: async () => (await phone()).edit(),
    work: async () => (await phone()).rewriteCopies(),
    baseline() {
      const write = sql('UPDATE cache_snapshots SET payload_json = ? WHERE rowid = ?');
      for (const { rowid, payload_json } of sql('SELECT rowid, payload_json FROM cache_snapshots').all()) {
        write.run(JSON.stringify(JSON.parse(String(payload_json))), Number(rowid));
      }
    },
    baselineName: 'reading and writing the same rows',
  });
}
