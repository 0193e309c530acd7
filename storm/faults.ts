/*
 * Lists damage to a phone's stored data, each with a short fixed history in which it has to show
 * and the kind of problem that must then be reported. Histories are text lines read by
 * `parseStep`, or steps that `ada` builds directly. The damage is SQL run through `doing`, except
 * for ended browser pages, where entries of the key-value storage are removed. Harm and history
 * belong together: a changed history may leave the harm nothing to act on.
 */
import type { Act, Event, History, Kind, Step } from './history/step.ts';
import { parseStep, SECOND_WINDOW } from './history/step.ts';
import type { Phone } from './world/phone.ts';

type Harm = NonNullable<Phone['harm']>;

/** Damage that a faulty app might do to its stored data, and a history in which the storm must notice it. */
export type Fault = {
  name: string;
  harm: Harm;
  /**
   * Has to bring about the data that the harm changes. For example, the edit that vanishes from
   * the queue is made after `go offline`, so that it is still pending when the harm deletes
   * pending operations.
   */
  history: History;
  /** The kind of problem that must be reported. */
  isFoundAs: string;
};

/**
 * The SQL may run more than once in a history, so it has to bear repeating. The `kept` table is
 * created only the first time: later runs write that first copy over whatever snapshots are there
 * by then.
 */
const doing =
  (sql: string): Harm =>
  ({ databases }) => {
    // Runs on each database of the phone, so the tables it names must exist in all of them: SQLite
    // raises an error for an unknown table.
    for (const database of databases.values()) database.exec(sql);
  };

/** Ada with two phones. */
const twoPhones = (steps: string): History => ({
  seed: 1,
  people: ['ada', 'ada'],
  steps: steps.trim().split('\n').map(parseStep),
});

/** Ada writes in a browser on a slow line, and the page ends before the answer is there. `window` is its number. */
const endsPage = (event: Event, kind: Kind, wait: number, window: number): History => ({
  seed: 1,
  people: ['ada'],
  browsers: [0],
  steps: [
    `1 +0 ms phone ${window}: server slows down (1)`,
    `2 +0 ms phone ${window}: edit more ${kind} ada's ${kind} (4)`,
    `3 +${wait} ms phone ${window}: ${event} (0)`,
  ].map(parseStep),
});

/** Ada alone with her phone, a few seconds between two steps. */
const ada = (...steps: (Event | [Act, Kind] | 'sign in as Bob')[]): History => ({
  seed: 1,
  people: ['ada'],
  steps: steps.map((what, i): Step => {
    // Numbers start at 1. Choice 0 matters for lists: with it, `edit more` adds an item instead of
    // rewording or removing one.
    const head = { number: i + 1, wait: 5000, phone: 0, choice: 0 };
    // Has to come before the check for strings, which would otherwise pass the whole phrase on as
    // the name of an event.
    if (what === 'sign in as Bob') return { ...head, event: 'sign in', choice: 1 };
    if (typeof what === 'string') return { ...head, event: what };
    return { ...head, act: what[0], kind: what[1], record: `company ${what[1]}` };
  }),
});

/**
 * Gives eight cases, four for each event. A note gets 1500 ms because its page needs 300 ms to
 * load and 100 ms to show the text, and `Desk.end` doesn't expect a text younger than 101 ms to
 * survive. After 500 ms, a text typed at 400 ms would be excused, and its loss not reported.
 */
const endedPages = (['reload', 'crash'] as const).flatMap((event): [Event, Kind, number, number][] => [
  [event, 'task', 500, 0],
  [event, 'note', 1500, 0],
  [event, 'checklist', 500, 0],
  [event, 'note', 1500, SECOND_WINDOW],
]);

/**
 * The same SQL can stand for different faults, told apart by their histories: without
 * `baseRevision`, a note is found as overwritten, but a list as lost. To swap changes, `10 - id`
 * turns ids 1 and 2 into 9 and 8, so the later change comes first.
 */
export const FAULTS: Fault[] = [
  ...endedPages.map(([event, kind, wait, window]) => ({
    name: `a browser doesn't keep the last change of a ${kind} (${event}${window ? ' of its second window' : ''})`,
    harm: ({ keyValues }: Parameters<Harm>[0]) => {
      // Removes just the entries with this word in their key and leaves the others, so the word
      // must match the keys that the app writes.
      for (const key of keyValues.keys()) if (key.includes('cut-off')) keyValues.delete(key);
    },
    history: endsPage(event, kind, wait, window),
    isFoundAs: 'lost',
  })),
  {
    name: 'a queued change vanishes',
    harm: doing(`DELETE FROM offline_operations WHERE status = 'pending'`),
    history: ada('go offline', ['edit', 'note'], 'kill'),
    isFoundAs: 'lost',
  },
  {
    name: 'a change is sent again under a new key',
    harm: doing(
      `UPDATE offline_operations SET status = 'pending', client_operation_id = client_operation_id || '0'`,
    ),
    history: ada('go offline', ['edit', 'task'], 'go online', 'kill'),
    isFoundAs: 'doubled',
  },
  {
    name: 'an item of a list is doubled',
    harm: doing(
      `UPDATE offline_operations SET payload_json =
         json_insert(payload_json, '$.items[#]', json_remove(payload_json -> '$.items[#-1]', '$.localKey'))`,
    ),
    history: ada('go offline', ['edit more', 'checklist'], 'kill'),
    isFoundAs: 'doubled',
  },
  {
    name: 'changes of one record change places',
    harm: doing(`UPDATE offline_operations SET id = 10 - id`),
    history: ada('go offline', ['edit', 'project'], ['archive', 'project'], 'kill'),
    isFoundAs: 'overtaken',
  },
  {
    name: "one person's stored copy is served to another",
    harm: doing(
      `CREATE TABLE IF NOT EXISTS kept AS SELECT * FROM cache_snapshots;
       UPDATE cache_snapshots SET payload_json = (SELECT payload_json FROM kept)`,
    ),
    history: ada('kill', 'sign out', 'sign in as Bob', 'kill'),
    isFoundAs: 'foreign data',
  },
  {
    name: "one person's queue is sent by another",
    harm: doing(`UPDATE offline_operations SET user_id = (SELECT user_id FROM cache_snapshots)`),
    history: ada('go offline', ['edit', 'checklist'], 'sign out', 'go online', 'sign in as Bob', 'kill'),
    isFoundAs: 'foreign change',
  },
  {
    name: 'a change forgets what it was made on',
    harm: doing(`UPDATE offline_operations SET payload_json = json_remove(payload_json, '$.baseRevision')`),
    history: twoPhones(`
      1 +0 ms phone 0: go offline (0)
      2 +0 ms phone 0: edit more note ada's note (1)
      3 +0 ms phone 1: edit more note ada's note (1)
      4 +5000 ms phone 0: kill (0)
      5 +5000 ms phone 0: go online (0)`),
    isFoundAs: 'overwritten',
  },
  {
    name: 'a save of a list forgets what it was made on',
    harm: doing(`UPDATE offline_operations SET payload_json = json_remove(payload_json, '$.baseRevision')`),
    history: twoPhones(`
      1 +0 ms phone 0: go offline (0)
      2 +0 ms phone 0: edit more checklist ada's checklist (0)
      3 +0 ms phone 1: edit more checklist ada's checklist (0)
      4 +5000 ms phone 0: kill (0)
      5 +5000 ms phone 0: go online (0)`),
    isFoundAs: 'lost',
  },
  {
    name: "the server's version of a title takes the description along",
    harm: doing(`DELETE FROM offline_operations WHERE status = 'pending'`),
    history: twoPhones(`
      1 +0 ms phone 0: go offline (0)
      2 +0 ms phone 0: edit task ada's task (0)
      3 +0 ms phone 0: edit more task ada's task (1)
      4 +0 ms phone 1: edit task ada's task (0)
      5 +5000 ms phone 0: go online (0)
      6 +5000 ms phone 0: go offline (0)
      7 +0 ms phone 0: settle (0)
      8 +5000 ms phone 0: kill (0)
      9 +0 ms phone 0: go online (0)`),
    isFoundAs: 'lost',
  },
  {
    name: 'a text from a second window that was chosen in the first one vanishes before the person writes on',
    harm: doing(
      `DELETE FROM offline_operations WHERE status = 'pending';
       UPDATE cache_snapshots SET payload_json = replace(payload_json, 'company 3.', 'company 2.')`,
    ),
    history: {
      seed: 1,
      people: ['ada'],
      browsers: [0],
      steps: [
        '1 +0 ms phone 8: server slows down (1)',
        '2 +0 ms phone 0: edit more project company project (1)',
        '3 +0 ms phone 8: edit more project company project (1)',
        '4 +0 ms phone 8: crash (0)',
        '5 +0 ms phone 8: edit more project company project (1)',
        '6 +100 ms phone 0: server falls silent (0)',
        '7 +0 ms phone 0: settle (7)',
        '8 +5000 ms phone 0: kill (0)',
        '9 +5000 ms phone 0: edit more project company project (1)',
      ].map(parseStep),
    },
    isFoundAs: 'lost',
  },
];
