/*
 * Builds a random list of steps from a seed: who uses which phone, what they do to which records,
 * and what goes wrong. One loop draws each step as a trouble, an event or an act, or lets an
 * ending follow the step before. New records join the pool of targets, so later steps can work on
 * them. All draws share one generator, so adding, dropping or moving a draw changes what a seed
 * yields from there on.
 */
import { isWriting } from '../editors/write.ts';
import { below, pick, pickWeighted, type Random, randomOf } from '../random.ts';
import { TROUBLES } from '../world/connection.ts';
import { COMPANY, KNOWN, PEOPLE } from './start.ts';
import {
  type Act,
  deviceOf,
  type Event,
  type History,
  isNew,
  type Kind,
  SECOND_WINDOW,
  type Step,
} from './step.ts';

const ACTS: Partial<Record<Act, number>> = {
  create: 7,
  begin: 3,
  edit: 8,
  'edit more': 8,
  save: 10,
  draw: 3,
  paste: 3,
  'set status': 3,
  'set date': 1,
  assign: 1,
  move: 3,
  tick: 4,
  reorder: 1,
  archive: 3,
  unarchive: 3,
  trash: 2,
  restore: 2,
  delete: 1,
};

/**
 * Relative weights. `reload` and `crash` are absent because `closePage` adds them, right after a
 * change or typing.
 */
const EVENTS: Partial<Record<Event, number>> = {
  refresh: 3,
  'open company': 2,
  'read lists': 2,
  'type a message': 2,
  'go offline': 8,
  'go online': 8,
  kill: 3,
  'put away': 2,
  'fall asleep': 1,
  'take up': 3,
  'slow down': 1,
  'speed up': 1,
  'server falls silent': 3,
  'server speaks': 3,
  'server slows down': 1,
  'spoil a write': 1.5,
  'sign out': 1.5,
  'sign in': 3,
  'end sessions': 0.3,
  'shut out': 0.3,
  'let in': 0.5,
  leave: 4,
  settle: 3,
};

const KINDS: Partial<Record<Kind, number>> = { project: 2, task: 4, note: 4, checklist: 3 };
/** What has a screen of its own in which a new one begins. */
const WRITTEN: typeof KINDS = { note: 1, checklist: 1 };
/**
 * Zero is listed twice, so two steps in ten follow at once.
 */
const WAITS = [0, 0, 1, 10, 25, 50, 130, 400, 2500, 40_000];
const LONG_WAIT = 4_000_000;

type Target = { name: string; kind: Kind; person: string | null };

/** Makes up a history. People often work on the same few records, so that their changes collide. */
export function generate(seed: number): History {
  const random = randomOf(seed);
  // One to three phones. Each has a 30% chance of the first person, otherwise they alternate, so
  // two phones often share a user.
  const people = Array.from({ length: 1 + below(random, 3) }, (_, i) => PEOPLE[random() < 0.3 ? 0 : i % 2]!);
  const browsers = people.flatMap((_, i) => (random() < 0.4 ? i : []));
  const withTwoWindows = browsers.filter(() => random() < 0.3);
  // Device 1 with two windows gives phones 1 and 9.
  const windowsOf = (device: number) =>
    withTwoWindows.includes(device) ? [device, device + SECOND_WINDOW] : [device];
  const length = 5 + below(random, 60);
  // Who is signed in now; `people` must keep the first users for the returned history.
  const users = [...people];
  // A copy, since new records are pushed to it and `KNOWN` must not grow.
  const targets: Target[] = [...KNOWN];
  const favourites = Array.from({ length: 4 }, () => pick(random, targets));
  const steps: Step[] = [];
  for (let number = 1; number <= length; number += 1) {
    const last = steps.at(-1);
    const isInBrowser = last && browsers.includes(deviceOf(last.phone));
    // An ending's last step is neither typing nor an act, so two endings never follow each other
    // directly.
    if (last && (isTyping(last) || (isInBrowser && 'act' in last)) && random() < 0.4) {
      const ending = isInBrowser
        ? closePage(random, last, number, windowsOf(deviceOf(last.phone)))
        : leaveApp(random, last, number);
      steps.push(...ending);
      // Numbers must stay unique because new records are named after them. An ending near the
      // limit may run past `length`.
      number = steps.at(-1)!.number;
      continue;
    }
    const device = below(random, people.length);
    const phone = pick(random, windowsOf(device));
    const wait = random() < 0.01 ? LONG_WAIT : pick(random, WAITS);
    const head = { number, wait, phone };
    const choice = below(random, 1000);
    const which = random();
    if (which < 0.12) {
      steps.push({ ...head, trouble: pick(random, TROUBLES) });
    } else if (which < 0.4) {
      const event = pickWeighted(random, EVENTS);
      if (event === 'sign in') users[device] = PEOPLE[choice % PEOPLE.length]!;
      steps.push({ ...head, event, choice });
    } else {
      const isOpenTo = ({ person }: Target) => person === null || person === users[device];
      const within = random() < 0.6 ? favourites.filter(isOpenTo) : [];
      // Never empty: the company's records are open to everybody.
      const near = within.length > 0 ? within : targets.filter(isOpenTo);
      const step = { ...head, choice, ...actOn(random, near, number) };
      steps.push(step);
      if (!isNew(step.act)) continue;
      const place = targets.find(({ name }) => name === step.place);
      // A new record is as visible as its place: a task in a company project is open to all, one
      // without a place belongs to the current user.
      const person = step.place === COMPANY ? null : place ? place.person : users[device]!;
      const made = { name: step.record, kind: step.kind, person };
      targets.push(made);
      if (random() < 0.6) favourites.push(made);
    }
  }
  return { seed, people, browsers, steps };
}

const isTyping = (step: Step): boolean =>
  'act' in step ? isWriting(step.act, step.kind) : 'event' in step && step.event === 'type a message';

/** Somebody puts the app away while they are writing, and the phone mostly ends it there. */
function leaveApp(random: Random, { phone }: Step, number: number): Step[] {
  const event = random() < 0.8 ? 'fall asleep' : 'put away';
  const end = random() < 0.75 ? 'kill' : 'take up';
  return [
    { number, wait: below(random, 1000), phone, event, choice: 0 },
    { number: number + 1, wait: 3000 + below(random, 5000), phone, event: end, choice: 0 },
  ];
}

/**
 * Somebody's page closes, reloads or crashes soon after a change, or they write on while a slow line still carries that.
 * With two windows, they write the same record in both.
 */
function closePage(random: Random, last: Step, number: number, windows: number[]): Step[] {
  const { phone } = last;
  // Drawing the limit first favours short waits: about 37% are below 50 ms.
  const wait = () => below(random, pick(random, [50, 500, 2500]));
  const event = random() < 0.5 ? 'reload' : 'crash';
  const end: Step = { number, wait: wait(), phone, event, choice: 0 };
  if (!('act' in last) || random() < 0.5) return [end];
  const slowDown = (choice: number): Step => ({ number, wait: 0, phone, event: 'server slows down', choice });
  const { record, kind } = last;
  const again = (): Step => {
    // Creating again would make another record; this keeps writing in the same one.
    const act = isNew(last.act) ? 'edit more' : last.act;
    const choice = below(random, 1000);
    return { number, wait: wait(), phone: pick(random, windows), act, kind, record, choice };
  };
  const after = windows.length > 1 ? [again()] : [];
  // The steps share one number until here. From 7 with two windows they become 7 to 12.
  return [slowDown(1), again(), again(), end, ...after, slowDown(0)].map((step, i) => ({
    ...step,
    number: number + i,
  }));
}

function actOn(random: Random, near: Target[], number: number) {
  const act = pickWeighted(random, ACTS);
  const places = near.filter(({ kind }) => kind === 'project' || kind === 'task');
  const place = places.length > 0 ? pick(random, places).name : undefined;
  if (isNew(act)) {
    const kind = pickWeighted(random, act === 'create' ? KINDS : WRITTEN);
    // A note is loose in 60% of cases, and 30% of those go to the company. Tasks always need a
    // project or task.
    const isLoose = kind === 'project' || (kind !== 'task' && random() < 0.6);
    const loosePlace = random() < 0.3 ? COMPANY : undefined;
    return { act, kind, record: `#${number}`, place: isLoose ? loosePlace : place };
  }
  // The act isn't matched to the kind: `set status` may meet a note, for which `deedFor` returns
  // null.
  const { kind, name } = pick(random, near);
  return { act, kind, record: name, place: act === 'move' ? place : undefined };
}
