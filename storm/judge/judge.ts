import { deviceOf, isNew } from '../history/step.ts';
import type { Records } from '../world/records.ts';
import { stepOf } from '../world/tags.ts';
import type { World } from '../world/world.ts';
import type { Change, Journal } from './journal.ts';
import { findMissing } from './kept.ts';
import { findOverwritten } from './overwritten.ts';
import { findDoubledWords, findForeignWords, findLostWords } from './words.ts';
import { formOf, isChange, TEXTS, toldBy, type Written, writtenBy } from './written.ts';

/** Compares what the people did, and what their phones told them about it, with what reached the server. */
export function judge({ server, records, journal, sightings }: World): void {
  const written = writtenBy(server.log, records);
  findStrangers(journal, written);
  findForeignWords(journal, written);
  findLostWords(journal, server, records);
  findDoubledWords(journal, server, records);
  findDoubles(journal, written);
  findOverwritten(journal, written, sightings);
  const refused = server.log.filter((row) => isChange(row) && row.status >= 400);
  findOvertaking(journal, written, records, new Set(refused.map(({ key }) => stepOf(key))));

  const missingOf = findMissing(journal, written, toldBy(server.log, records), (name, value) =>
    formOf(records, name, value),
  );
  for (const change of journal.changes) {
    if (change.writing && !isNew(change.act)) continue;
    const own = written.find(({ step, record }) => step === change.step && record === change.record);
    if (change.fate === 'refused' && own) {
      journal.report('done but refused', `${nameOf(change)} failed (${change.error}), yet came ${own.call}`);
    }
    const missing = change.fate === 'done' && missingOf(change);
    if (missing) journal.report('lost', `${nameOf(change)} was answered with success, but ${missing}`);
  }
}

const nameOf = ({ step, record, fields }: Change) => `Step ${step} on ${record} ${JSON.stringify(fields)}`;

/** Checks that every change comes from the person who made it, and from their phone. */
function findStrangers({ changes, decisions, report }: Journal, written: Written[]): void {
  for (const { step, userId, phone, isAutosave, call } of written) {
    if (isAutosave) continue;
    const origin = [...changes, ...decisions].find((row) => row.step === step);
    if (!origin) report('made up', `Nobody asked for ${call}`);
    else if (origin.userId !== userId) report('foreign change', `Sent as somebody else: ${call}`);
    else if (deviceOf(origin.phone) !== deviceOf(phone))
      report('foreign change', `Sent from another phone: ${call}`);
  }
}

/**
 * Checks that no change is carried out twice, and no text written twice. Editors that also send unchanged
 * fields (`repeated`) may write a text again, once for each such save.
 */
function findDoubles({ changes, report }: Journal, written: Written[]): void {
  const done = new Set<number | string>();
  const texts = new Set<string>();
  const repeats = changes.flatMap(({ record, repeated }) =>
    Object.keys(repeated).map((name) => `${record} ${name}`),
  );
  for (const { step, record, fields, isCreation, isAutosave, call } of written) {
    // Whoever deletes an item once more, after a kill, sends the same list again in another step.
    const what = isCreation ? record : isAutosave ? `${step} ${call}` : step;
    if (done.has(what)) report('doubled', `Done twice: ${call}`);
    done.add(what);
    for (const name of TEXTS) {
      if (!(name in fields)) continue;
      const text = JSON.stringify([record, name, fields[name]]);
      const repeat = repeats.indexOf(`${record} ${name}`);
      if (!texts.has(text)) texts.add(text);
      else if (repeat >= 0) repeats.splice(repeat, 1);
      else report('doubled', `Written twice: ${text} by ${call}`);
    }
  }
}

/** The queue takes no change of people: while one is in flight, later changes are stored, and may arrive first. */
const isOfPeople = ({ fields }: Written): boolean => 'assignees' in fields || 'sharedWith' in fields;

/**
 * Whether two changes must arrive in the order in which they were made. A tick waits only for others of its item. A
 * second window also tells its name, which is another one after a reload.
 */
const haveAnOrder = (one: Written, other: Written): boolean =>
  isOfPeople(one) === isOfPeople(other) &&
  one.phone === other.phone &&
  one.fields.window === other.fields.window &&
  one.userId === other.userId &&
  one.record === other.record &&
  one.item === other.item;

/**
 * Checks that a person's changes of a record on one phone reach the server in their order. Refused changes
 * are left out, since they arrive only after the person has resolved the conflict. So are changes that need a
 * record whose creation was refused.
 */
function findOvertaking(
  { changes, report }: Journal,
  written: Written[],
  records: Records,
  refused: Set<number>,
): void {
  const isHeldBack = (step: number): boolean => {
    if (step === 0) return false;
    if (refused.has(step)) return true;
    const fields = changes.find((change) => change.step === step)?.fields ?? {};
    const needed = Object.entries(fields).filter(([name]) => /Id$/.test(name));
    return needed.some(([, id]) => isHeldBack(Number(records.nameOf(id).replace('#', ''))));
  };
  const arrived: Written[] = [];
  for (const row of written) {
    if (row.isAutosave || isHeldBack(row.step)) continue;
    const overtaking = arrived.find((before) => before.step > row.step && haveAnOrder(before, row));
    if (overtaking) report('overtaken', `${overtaking.call} came before ${row.call}`);
    arrived.push(row);
  }
}
