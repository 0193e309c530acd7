import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { test } from 'vitest';
import { device } from '@/platform/device.node';
import { largeOwner, largeSeed } from '../server/large.ts';
import { startPhone } from '../src/data/testing/phone.ts';
import { measure } from './measure.ts';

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

test('Memory', async () => {
  setFlagsFromString('--expose-gc');
  const collect = runInNewContext('gc') as () => void;
  const growthOf = async (work: () => unknown) => {
    collect();
    const before = process.memoryUsage().heapUsed;
    const kept = await work();
    collect();
    const grown = (process.memoryUsage().heapUsed - before) / 2 ** 20;
    return kept ? grown : Number.NaN;
  };
  await startAnew();
  const [its, other] = [await growthOf(open), await growthOf(readBare)];
  console.log(
    `Memory after opening it: ${its.toFixed(1)} MB; the parsed data: ${other.toFixed(1)} MB; ${(its / other).toFixed(1)} times`,
  );
});
