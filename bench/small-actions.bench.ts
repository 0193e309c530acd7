import { test } from 'vitest';
import { device } from '@/platform/device.node';
import { API_URL } from '@/platform/settings';
import { largeOwner } from '../server/large.ts';
import { costOf, startFilePhone } from './file-phone.ts';
import { median } from './measure.ts';

const ROUNDS = 7;

type Phone = Awaited<ReturnType<typeof startFilePhone>>;
type Work = (round: number) => Promise<unknown>;
/** `before` runs before each round, and isn't measured. */
type Action = Work | { before: Work; work: Work };

/**
 * Prepares the server's answer to the next refresh before the app asks. The server runs in this process too,
 * so its work would be measured with the app's.
 */
function answerAhead({ phone }: Phone) {
  const send = device.fetch;
  let name = '';
  let ready: Response | null = null;
  device.fetch = async (url, init) => {
    const answer = url.includes('/api/me/app-data') ? ready : null;
    return answer ?? send(url, init);
  };
  return async () => {
    const headers = { Authorization: `Bearer ${await phone.app.getToken()}`, 'If-None-Match': name };
    const answer = await send(`${API_URL}/api/me/app-data?access=all`, { headers });
    const text = await answer.text();
    name = answer.headers.get('ETag') ?? '';
    ready = {
      status: answer.status,
      ok: answer.ok,
      headers: answer.headers,
      text: async () => text,
    } as Response;
  };
}

const actionsOf = (started: Phone): Record<'online' | 'offline', Record<string, Action>> => {
  const { phone, data } = started;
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
  const archiveOrBack = (round: number) =>
    api.bulkResources(
      data.notes.slice(-250).map(({ _id: id }) => ({
        resourceType: 'note',
        id,
        action: round % 2 === 0 ? 'unarchive' : 'archive',
      })),
    );
  const answerNext = answerAhead(started);
  const look = () => phone.app.refreshAppData({ force: true });
  const editElsewhere = async (round: number) => {
    const { put } = await phone.server.signIn(largeOwner);
    await put('/api/tasks', { id: tasks[1]!._id, title: `Elsewhere ${round}` });
  };
  return {
    online: {
      'an edit': edit,
      'a tick': tick,
      "a note's save": save,
      'a bulk change of 250 notes': archiveOrBack,
      'opening a project': async () => {
        phone.app.patchCachedProjectTasks(projectId, await api.getTasks(projectId));
        phone.app.markDataValidated('tasks');
      },
      'a look with a single change, its answer held ready': {
        before: (round) => editElsewhere(round).then(answerNext),
        work: look,
      },
      'a look with nothing new, its answer held ready': { before: answerNext, work: look },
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
        const { before, work } = typeof action === 'function' ? { work: action } : action;
        await before?.(round);
        const cost = await costOf(started.phone, () => work(round));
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
