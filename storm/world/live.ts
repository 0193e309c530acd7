/*
 * Turns one step of a history into something that a phone undergoes or does. A step with a trouble
 * is queued on the connection, one with an event goes to `happen`, and one with an act goes to
 * `act`, which looks up the record and place on that phone's own screens and silently drops what
 * the person couldn't do there. Nothing is awaited: the caller lets time pass, and a change in the
 * journal learns its fate when its call settles, which may be many steps later.
 */
import { isWriting, write } from '../editors/write.ts';
import { deedFor } from '../history/deeds.ts';
import { COMPANY, secretOf } from '../history/start.ts';
import { deviceOf, isNew, type Step } from '../history/step.ts';
import type { Phone } from './phone.ts';
import type { Known } from './records.ts';
import { settle } from './settle.ts';
import { during } from './tags.ts';
import type { World } from './world.ts';

type Fields = Record<string, unknown>;
type Happening = Extract<Step, { act: unknown }>;

const SLOW_ANSWERS_MS = [0, 1000, 4000, 15_000];

/** Carries out one step. The work that it starts goes on while time passes. */
export function live(world: World, step: Step): void {
  const phone = world.windows.find(({ number }) => number === step.phone);
  if (!phone) return;
  // This only queues the trouble: the connection takes one off the front for each request it
  // sends.
  if ('trouble' in step) phone.connection.troubles.push(step.trouble);
  else if ('act' in step) act(world, phone, step);
  else happen(world, phone, step);
}

function happen(world: World, phone: Phone, step: Extract<Step, { event: unknown }>): void {
  const { people } = world;
  const ignore = () => {};
  // Wraps around, so that any choice names somebody: with three people, choice 7 picks the one at
  // index 1.
  const chosen = people[step.choice % people.length]!;
  switch (step.event) {
    case 'refresh':
      if (phone.person) phone.refresh(step.choice % 2 === 0);
      break;
    case 'open company':
      if (phone.person) phone.refresh(step.choice % 2 === 0, world.server.ids.workspaces[COMPANY]);
      break;
    case 'read lists':
      if (phone.person) phone.readLists();
      break;
    case 'go offline':
    case 'go online':
      // All windows on the same device lose or regain the network together.
      for (const window of world.windows) {
        if (deviceOf(window.number) === deviceOf(phone.number))
          window.setConnection(step.event === 'go online');
      }
      break;
    case 'kill':
      phone.restart();
      phone.message.check(world, phone).catch(ignore);
      break;
    case 'reload':
    case 'crash':
      // The message is checked only once the page has ended, whereas a kill checks it right after
      // the restart.
      phone.endPage(step.event === 'reload').then(() => phone.message.check(world, phone).catch(ignore));
      break;
    case 'type a message':
      phone.message.type(world, phone, step.choice % 4 ? `Message ${step.number}` : undefined);
      break;
    case 'put away':
    case 'fall asleep':
      phone.putAway(step.event === 'fall asleep');
      break;
    case 'take up':
      phone.takeUp();
      break;
    case 'slow down':
    case 'speed up':
      phone.isSlow = step.event === 'slow down';
      break;
    case 'server falls silent':
    case 'server speaks':
      phone.connection.setSilent(step.event === 'server falls silent');
      break;
    case 'server slows down':
      // Stays in force until another such step replaces it. Choice 6 picks index 2, which is 4000
      // ms.
      phone.connection.delay = SLOW_ANSWERS_MS[step.choice % SLOW_ANSWERS_MS.length]!;
      break;
    case 'spoil a write': {
      // Spoils a single write. Choice 11 leaves 3, so three calls pass and the fourth is refused;
      // after that the count is negative and never meets 0 again.
      let left = step.choice % 8;
      phone.app.device.refusesWrite = () => left-- === 0;
      break;
    }
    case 'sign out':
      if (phone.person) phone.signOut().catch(ignore);
      break;
    case 'sign in':
      phone.signIn(chosen).catch(ignore);
      break;
    case 'end sessions':
      world.server.endSignIns(chosen.userId);
      break;
    case 'shut out':
    case 'let in':
      // Set for both events and not reset here, so the journal remembers it even after the person
      // is let in again.
      world.journal.wasShutOut = true;
      // Always Bob: Ada owns the company and can't be removed.
      world.server.setMember(people[1]!.userId, step.event === 'let in');
      break;
    case 'leave':
      phone.desk.leave();
      break;
    case 'settle':
      settle(world, phone, step.number, step.choice).catch(ignore);
  }
}

/** The id under which a person finds a record: on its open screen, or on the one with all records. */
function findId({ records }: World, phone: Phone, name: string): string | null {
  // A record that this phone has just created is entered here when its answer comes, so it can be
  // found even if no list shows it yet.
  const opened = phone.open.get(name);
  if (opened) return opened;
  for (const record of shownRecords(phone)) if (records.nameOf(record._id) === name) return record._id;
  return null;
}

function shownRecords({ shown }: Phone): { _id: string }[] {
  if (!shown) return [];
  // Tasks are grouped by project, unlike the other lists, so their groups are spread out before
  // everything is flattened. Values that aren't arrays drop out.
  const { tasksByProject, ...lists } = shown;
  const records = [...Object.values(lists), ...Object.values(tasksByProject)].filter(Array.isArray).flat();
  return records.filter((record) => typeof record === 'object');
}

/**
 * Later changes overwrite earlier ones field by field, so the result is the last value typed for
 * each field.
 */
const typedInto = ({ typed }: Phone, name: string): Fields =>
  Object.assign({}, ...typed.filter(({ record }) => record === name).map(({ fields }) => fields));

/** Whether the record has these values already: no screen offers such a change. */
const changesNothing = (fields: Fields, shown: Fields | null): boolean =>
  shown !== null &&
  Object.keys(fields).length > 0 &&
  Object.entries(fields).every(([name, value]) => JSON.stringify(shown[name]) === JSON.stringify(value));

/**
 * The full stop closes the number: without it, the text of step 1 would also be found within that
 * of step 12.
 */
const textOf = (record: Known, step: number) =>
  `${record.person ? secretOf(record.person) : `${COMPANY} `}${step}.`;

function act(world: World, phone: Phone, step: Happening): void {
  const { records, journal, time, tell } = world;
  const { person, app } = phone;
  if (!person) return;
  const isCreation = isNew(step.act);
  const id = isCreation ? null : findId(world, phone, step.record);
  // A record without an id may still be open on the desk. Such a step can go on to be written, but
  // any other act on it stops further down.
  if (!id && !isCreation && !phone.desk.hasOpen(step.record)) return;
  const isForCompany = step.place === COMPANY;
  const placeId = step.place && !isForCompany ? findId(world, phone, step.place) : null;
  const place = placeId ? (records.get(step.place!) ?? null) : null;
  if (isCreation && step.place && !place && !isForCompany) return;
  // A new record belongs to whoever owns its place, to nobody if it is for the company, and
  // otherwise to the person at the phone.
  const owner = place ? place.person : isForCompany ? null : person.name;
  const record: Known = isCreation
    ? { name: `#${step.number}`, kind: step.kind, person: owner }
    : records.get(step.record)!;
  const shown = shownRecords(phone);
  const placeRecord = shown.find(({ _id }) => records.nameOf(_id) === step.place) as
    | { projectId?: string }
    | undefined;
  // The place is either the project itself or something that may lie in one, whose project is then
  // taken over.
  const projectId = place?.kind === 'project' ? placeId : (placeRecord?.projectId ?? null);
  const workspaceId = record.person ? person.workspaceId : world.server.ids.workspaces[COMPANY]!;
  const text = textOf(record, step.number);
  // Writing takes its own path through `write` and returns before anything is added to the journal
  // here.
  if (isWriting(step.act, record.kind)) {
    if (isCreation) records.add(record);
    const task = place?.kind === 'task' ? { taskId: placeId! } : {};
    const link = projectId ? { projectId, ...task } : {};
    // Without its full stop the text isn't contained in this name: a text ending in "12." gives a
    // name ending in "12 (new)".
    const origin = { name: `${text.slice(0, -1)} (new)`, workspaceId, ...link };
    write(world, phone, { ...step, step: step.number, record: record.name, text, id, origin });
    return;
  }
  if (!id && !isCreation) return;
  if (phone.isChoosing && step.act === 'save') return;
  const seen = (shown.find(({ _id }) => _id === id) as Fields | undefined) ?? null;
  const typed = typedInto(phone, record.name);
  // `held` starts from what the phone shows, or else from what it has drawn, and lays over it what
  // was typed here, so the newest values win.
  const deed = deedFor({
    act: step.act,
    kind: step.kind,
    id: id ?? '',
    shown: seen,
    held: { ...(seen ?? phone.drawn.get(id ?? '')), ...typed },
    typed,
    data: phone.shown,
    place: place && { kind: place.kind, id: placeId!, projectId },
    canMove: place?.person === record.person,
    userId: person.userId,
    workspaceId,
    text,
    choice: step.choice,
  });
  if (!deed || changesNothing(deed.fields, seen)) return;
  // Waits until there is a real deed, so that a step that does nothing leaves no record behind.
  if (isCreation) records.add(record);
  // The change enters the journal before the call starts, so it is on record even if no answer
  // ever comes.
  const change = journal.add({
    step: step.number,
    phone: phone.number,
    userId: person.userId,
    act: step.act,
    kind: step.kind,
    record: record.name,
    fields: deed.fields,
    repeated: deed.repeated ?? {},
    seen: { ...seen, ...typed },
    writing: deed.word ? { word: deed.word, before: '', after: deed.word } : undefined,
    madeAt: time.now,
  });
  phone.typed.push(change);
  if (!deed.needsAnswer) phone.unanswered.add(change);
  during(step.number, () => deed.call(app.api)).then(
    (answer) => {
      // If the phone runs another app by now, the one that made this call is gone. Its answer is
      // ignored, and the change stays among the unanswered.
      if (app !== phone.app) return;
      phone.unanswered.delete(change);
      change.fate = 'done';
      change.answeredAt = time.now;
      tell?.(`step ${step.number} is done`);
      // Somebody else may have signed in meanwhile, and the new record must not be open for them.
      if (isCreation && phone.person === person) phone.open.set(record.name, (answer as { _id: string })._id);
    },
    (error) => {
      if (app !== phone.app) return;
      phone.unanswered.delete(change);
      const { status, code, message, name } = error as { status?: number; code?: string } & Error;
      change.error = `${name} ${status ?? ''} ${code ?? ''} ${message}`;
      tell?.(`step ${step.number} failed: ${change.error}`);
      // Only a definite no counts as refused. A status of 409 does, but a broken connection
      // without a status or an ended session leaves the fate as it was.
      if (name === 'QueueRefusal' || (status && code !== 'SESSION_ENDED')) change.fate = 'refused';
    },
  );
}
