import { test } from 'vitest';
import { costOf, startFilePhone } from './file-phone.ts';
import { median } from './measure.ts';

const ROUNDS = 7;

type Phone = Awaited<ReturnType<typeof startFilePhone>>;

const actionsOf = ({ phone, data }: Phone) => {
  const { api } = phone.app;
  const [projectId, tasks] = Object.entries(data.tasksByProject)[0]!;
  const note = data.notes[0]!;
  const list = data.checklists[0]!;
  const edit = (round: number) => api.updateTask({ id: tasks[0]!._id, title: `Title ${round}` });
  let itemRevision = 0;
  const tick = async (round: number) => {
    const item = String(list.items![0]!._id);
    const mode = list.completionMode;
    const ticked = await api.updateChecklistItemProgress(
      list._id,
      item,
      round % 2 === 0,
      1,
      itemRevision,
      mode,
    );
    itemRevision = ticked.itemRevision ?? 0;
  };
  const save = async (round: number) => {
    const saved = await api.updateNote(note._id, {
      richContent: `<p>${round}</p>${'A few words. '.repeat(400)}`,
    });
    phone.app.upsertCachedEntity('note', saved);
  };
  return {
    online: {
      'an edit': edit,
      'a tick': tick,
      "a note's save": save,
      'opening a project': async () => {
        phone.app.patchCachedProjectTasks(projectId, await api.getTasks(projectId));
        phone.app.markDataValidated('tasks');
      },
      'a look at the server, with nothing new': () => phone.app.refreshAppData({ force: true }),
    },
    offline: { 'an edit': edit, "a note's save": save },
  };
};

async function figuresOf(tasks: number) {
  const started = await startFilePhone(tasks);
  const figures = new Map<string, { ms: number; bytes: number; requests: number }>();
  for (const [connection, actions] of Object.entries(actionsOf(started))) {
    if (connection === 'offline') started.phone.goOffline();
    for (const [name, action] of Object.entries(actions)) {
      const costs = [];
      for (let round = -1; round < ROUNDS; round += 1) {
        const cost = await costOf(started.phone, () => action(round));
        if (round >= 0) costs.push(cost);
      }
      figures.set(`${name}, ${connection}`, {
        ms: median(costs.map(({ ms }) => ms)),
        bytes: median(costs.map(({ bytes }) => bytes)),
        requests: median(costs.map(({ requests }) => requests)),
      });
    }
  }
  return figures;
}

test('What a small action costs, later work included, with the database on a file', async () => {
  const small = await figuresOf(1000);
  const large = await figuresOf(10_000);
  for (const [name, { ms, bytes, requests }] of large) {
    const baseline = small.get(name)!.ms;
    console.log(
      `10,000 tasks, ${name}: ${ms.toFixed(1)} ms; with 1,000 tasks: ${baseline.toFixed(1)} ms; ` +
        `${(ms / baseline).toFixed(1)} times; ${(bytes / 1000).toFixed(0)} kB written; requests: ${requests}`,
    );
  }
});
