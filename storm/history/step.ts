import type { Trouble } from '../world/connection.ts';

const KINDS = ['project', 'task', 'note', 'checklist'] as const;

/**
 * What somebody does to a record. `edit` changes the title, `edit more` text or items; `save` sends both. `draw`
 * adds a stroke to a note. `begin` opens an empty note or checklist and writes in it.
 */
const ACTS = [
  'create',
  'begin',
  'edit more',
  'edit',
  'draw',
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

/** The second window of a browser has the browser's number plus this, as if it were another phone. */
export const SECOND_WINDOW = 8;

/** The number of the phone or browser that this is, or that this is a window of. */
export const deviceOf = (phone: number): number => phone % SECOND_WINDOW;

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

export function describe(step: Step): string {
  const window = step.phone < SECOND_WINDOW ? '' : IN_SECOND_WINDOW;
  const head = `${step.number} +${step.wait} ms phone ${deviceOf(step.phone)}${window}: `;
  if ('trouble' in step) return head + NEXT_REQUEST + step.trouble;
  if ('event' in step) return `${head}${step.event} (${step.choice})`;
  const place = step.place ? ` in ${step.place}` : '';
  return `${head}${step.act} ${step.kind} ${step.record}${place} (${step.choice})`;
}

const NEXT_REQUEST = 'next request ';
const IN_SECOND_WINDOW = ', second window';

/** Reads what `describe` has written. */
export function parseStep(line: string): Step {
  const [, number, wait, device, window, text = ''] =
    /^(\d+) \+(\d+) ms phone (\d+)(, second window)?: (.*)$/.exec(line.trim()) ?? [];
  const phone = Number(device) + (window ? SECOND_WINDOW : 0);
  const head = { number: Number(number), wait: Number(wait), phone };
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
