import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { test } from 'vitest';
import { device } from '@/platform/device.node';
import { largeOwner, largeSeed } from '../server/large.ts';
import { startPhone } from '../src/data/testing/phone.ts';
import { measure } from './measure.ts';

const LOOKS = 12;

const phone = await startPhone(largeSeed(Date.now(), 'password'));
await phone.signIn(largeOwner);
await phone.app.refreshAppData({ force: true });

/** The baseline: reads the rows of the app's first screen without the app. */
const readBare = () => {
  const [database] = device.databases.values();
  const rows = database!.prepare('SELECT payload_json FROM cache_snapshots').all();
  return rows.map((row) => JSON.parse(String(row.payload_json)));
};

const open = () => phone.app.hydrateAppDataCache({}, { allowStale: true });

async function startAnew() {
  await phone.restart();
  await phone.app.runSyncEngine();
}

measure('Opening the stored copy with 10,000 tasks (at most 1.5 times)', {
  prepare: startAnew,
  work: open,
  baseline: readBare,
  baselineName: 'reading and parsing the same rows',
});

setFlagsFromString('--expose-gc');
const collect = runInNewContext('gc') as () => void;

/** The memory in use, in MB. Long texts, such as the server's answers, lie outside the heap. */
function usedMemory(): number {
  collect();
  const { heapUsed, external } = process.memoryUsage();
  return (heapUsed + external) / 2 ** 20;
}

/** How much more memory is in use after the work than before. */
async function growthOf(work: () => unknown): Promise<number> {
  const before = usedMemory();
  const kept = await work();
  const grown = usedMemory() - before;
  return kept ? grown : Number.NaN;
}

test('Memory', async () => {
  await startAnew();
  const [its, other] = [await growthOf(open), await growthOf(readBare)];
  console.log(
    `Memory after opening it: ${its.toFixed(1)} MB; the parsed data: ${other.toFixed(1)} MB; ${(its / other).toFixed(1)} times`,
  );
});

test('Memory after many looks', async () => {
  const tablet = await phone.server.signIn(largeOwner);
  const { notes } = (await phone.app.refreshAppData({ force: true }))!;
  let title = 0;
  const look = async () => {
    await tablet.put('/api/notes', { id: notes[0]!._id, title: `Title ${++title}` });
    return phone.app.refreshAppData({ force: true });
  };
  await look();
  const its = await growthOf(async () => {
    for (let i = 0; i < LOOKS; i += 1) await look();
    return true;
  });
  const other = await growthOf(readBare);
  console.log(
    `Memory that ${LOOKS} looks with something new add: ${its.toFixed(1)} MB; the parsed data: ${other.toFixed(1)} MB`,
  );
});

test('The first look after a start, with nothing new', async () => {
  const send = device.fetch;
  let received = 0;
  device.fetch = async (url, init) => {
    const answer = await send(url, init);
    received += (await answer.clone().text()).length;
    return answer;
  };
  const look = async () => {
    received = 0;
    await phone.app.refreshAppData({ force: true });
    return received / 1000;
  };
  await startAnew();
  const its = await look();
  await phone.app.clearWorkspaceSession(await phone.app.getUser());
  const other = await look();
  device.fetch = send;
  console.log(
    `The first look after a start, with nothing new: ${its.toFixed(0)} kB received; without a stored copy: ${other.toFixed(0)} kB`,
  );
});
