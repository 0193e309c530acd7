import type { AppData } from '../../src/data/app-data/index.ts';
import type { Phone } from '../world/phone.ts';
import type { World } from '../world/world.ts';
import { namesLocalId } from './watch.ts';

const LISTS = [
  'projects',
  'archivedProjects',
  'trashProjects',
  'notes',
  'archivedNotes',
  'trashNotes',
  'checklists',
  'archivedChecklists',
  'trashChecklists',
  'assignedTasks',
] as const;

/** Checks that every phone ends with what the server has: after a refresh, and from its storage alone. */
export async function compareWithServer(world: World): Promise<void> {
  const { time, phones, secondWindows } = world;
  // A browser's first window notices only when it opens again that the second one has signed out.
  for (const { first } of secondWindows) first.restart();
  await time.pass(5000);
  for (const phone of phones) if (phone.person) phone.refresh(true);
  await time.pass(60_000);
  // Some phones learn only from the refresh that their session has ended.
  for (const phone of phones) if (!phone.person) phone.signIn(world.people[0]!).catch(() => {});
  await time.pass(60_000);
  for (const phone of phones) await compare(world, phone, 'after a refresh');
  for (const phone of phones) {
    phone.setConnection(false);
    phone.restart();
  }
  await time.pass(60_000);
  for (const phone of phones) await compare(world, phone, 'from its storage');
}

async function compare({ server, journal }: World, phone: Phone, when: string): Promise<void> {
  const { person, shown, number } = phone;
  const where = `Phone ${number} ${when}`;
  if (!person || !shown) return journal.report('shows nothing', `${where} shows nothing to ${person?.name}`);
  if (namesLocalId(shown)) journal.report('local id shown', `${where}: ${JSON.stringify(shown)}`);
  const present = recordsOf(await server.dataOf(person.email));
  const known = recordsOf(shown);
  for (const place of new Set([...present.keys(), ...known.keys()])) {
    if (present.get(place) === known.get(place)) continue;
    journal.report(
      'disagreement',
      `${where}: ${place} is ${known.get(place)}, on the server ${present.get(place)}`,
    );
  }
}

/** Every record by its list and id. A record that is in a list twice gets two entries. */
function recordsOf(data: AppData): Map<string, string> {
  const records = new Map<string, string>();
  const add = (list: string, record: { _id: string }) => {
    const place = `${list} ${record._id}`;
    records.set(records.has(place) ? `${place} again` : place, inOrder(record));
  };
  for (const name of LISTS) for (const record of data[name]) add(name, record);
  for (const [id, tasks] of Object.entries(data.tasksByProject)) {
    for (const task of tasks) add(`tasks of ${id}`, task);
  }
  return records;
}

const inOrder = (record: object): string =>
  JSON.stringify(Object.entries(record).sort(([a], [b]) => (a < b ? -1 : 1)));
