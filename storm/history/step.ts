import type { Trouble } from '../world/connection.ts';

const KINDS = ['project', 'task', 'note', 'checklist'] as const;

/**
 * What somebody does to a record. `edit` changes the title, `edit more` text or items; `save` sends both. `draw`
 * adds a stroke to a note. `paste` makes a note too long for the server, or short again. `begin` opens an empty note or
 * checklist and writes in it.
 */
const ACTS = [
  'create',
  'begin',
  'edit more',
  'edit',
  'draw',
  'paste',
  'save',
  'set status',
  'set date',
  'assign',
  'move',
  'tick',
  'reorder',
  'archive',
  'unarchive',
  'trash',
  'restore',
  'delete',
] as const;

/** What happens to a phone or its user. `happen` in `world/live.ts` carries it out. */
const EVENTS = [
  'refresh',
  'open company',
  'type a message',
  'read lists',
  'go offline',
  'go online',
  'kill',
  'reload',
  'crash',
  'put away',
  'fall asleep',
  'take up',
  'slow down',
  'speed up',
  'server falls silent',
  'server speaks',
  'server slows down',
  'spoil a write',
  'sign out',
  'sign in',
  'end sessions',
  'shut out',
  'let in',
  'leave',
  'settle',
] as const;

export type Kind = (typeof KINDS)[number];
export type Act = (typeof ACTS)[number];
export type Event = (typeof EVENTS)[number];

export const isNew = (act: Act): boolean => act === 'create' || act === 'begin';

/**
 * One step of a history. `record` is the record's name: `#7` if step 7 creates it. `choice` is a random
 * number that picks the details.
 */
export type Step = {
  number: number;
  /** Milliseconds since the step before. */
  wait: number;
  phone: number;
} & (
  | { act: Act; kind: Kind; record: string; place?: string; choice: number }
  | { event: Event; choice: number }
  | { trouble: Trouble }
);

/** What some people do with their phones, and what happens to the phones, step by step. */
export type History = {
  seed: number;
  /** Who uses each phone at first. */
  people: string[];
  /** Which of the phones are browsers. */
  browsers?: number[];
  steps: Step[];
};

/** A browser's second window counts as another phone, with the number of the first one plus this. */
export const SECOND_WINDOW = 8;

/** The same number for both windows of a browser. */
export const deviceOf = (phone: number): number => phone % SECOND_WINDOW;

export const hasSecondWindow = ({ steps }: History, browser: number): boolean =>
  steps.some(({ phone }) => phone === browser + SECOND_WINDOW);

export function describeUsers(history: History): string {
  const users = history.people.map((name, i) => {
    if (!history.browsers?.includes(i)) return name;
    const second = hasSecondWindow(history, i) ? ` with a second window (phone ${i + SECOND_WINDOW})` : '';
    return `${name} in a browser${second}`;
  });
  return users.join(', ');
}

export function describe(step: Step): string {
  const head = `${step.number} +${step.wait} ms phone ${step.phone}: `;
  if ('trouble' in step) return head + NEXT_REQUEST + step.trouble;
  if ('event' in step) return `${head}${step.event} (${step.choice})`;
  const place = step.place ? ` in ${step.place}` : '';
  return `${head}${step.act} ${step.kind} ${step.record}${place} (${step.choice})`;
}

const NEXT_REQUEST = 'next request ';

/** Reads what `describe` has written. */
export function parseStep(line: string): Step {
  const [, number, wait, phone, text = ''] = /^(\d+) \+(\d+) ms phone (\d+): (.*)$/.exec(line.trim()) ?? [];
  const head = { number: Number(number), wait: Number(wait), phone: Number(phone) };
  if (text.startsWith(NEXT_REQUEST)) {
    return { ...head, trouble: text.slice(NEXT_REQUEST.length) as Trouble };
  }
  const [, what = '', choice] = /^(.*) \((\d+)\)$/.exec(text) ?? [];
  const event = EVENTS.find((name) => name === what);
  if (event) return { ...head, event, choice: Number(choice) };
  const act = ACTS.find((name) => what.startsWith(`${name} `));
  const [kind, ...names] = what.slice(act?.length).trim().split(' ');
  const [record, place] = names.join(' ').split(' in ');
  if (!act || !record) throw new Error(`No step of a history: ${line}`);
  return { ...head, act, kind: kind as Kind, record, place, choice: Number(choice) };
}
