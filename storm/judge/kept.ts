import { isDisputed } from './disputed.ts';
import type { Change, Decision, Journal } from './journal.ts';
import { TEXTS, type Told, type Written } from './written.ts';

type Form = (name: string, value: unknown) => string;

const LONG = ['description', 'richContent'];

// All that the copy of a refused record takes over.
const COPIED = ['title', 'richContent', 'fileName', 'items'];

/**
 * Tells what is missing of a change that was answered with success; null when nothing is. Each field must
 * have reached the server, or given way to a later change of the same person, or have been settled.
 */
export function findMissing({ changes, decisions }: Journal, written: Written[], told: Told[], form: Form) {
  const isOf = (change: Change) => (row: Pick<Written, 'phone' | 'userId' | 'record'>) =>
    row.phone === change.phone && row.userId === change.userId && row.record === change.record;

  const holds = (fields: Record<string, unknown>, name: string, change: Change) => {
    if (!(name in fields)) return false;
    if (name !== 'items' || !change.item) return form(name, fields[name]) === form(name, change.fields[name]);
    const { added, gone } = change.item;
    const texts = ((fields.items ?? []) as { text: string }[]).map(({ text }) => text);
    return (!added || texts.includes(added)) && (!gone || !texts.includes(gone));
  };

  const refusedCreations = (change: Change): Decision[] =>
    decisions.filter((row) => isOf(change)(row) && row.refused.isCreation);

  /** The person let the refused record go, and with it all that they had done to it. */
  const isGivenUp = (change: Change, name?: string): boolean =>
    refusedCreations(change).some(
      ({ resolution, step }) =>
        resolution === 'server' ||
        (resolution === 'copy' && change.step < step && (!name || !COPIED.includes(name))),
    );

  /** It would have led to a record that was given up. */
  const leadsNowhere = (change: Change, name: string): boolean =>
    /Id$/.test(name) &&
    refusedCreations({ ...change, record: form(name, change.fields[name]) }).some(
      ({ resolution }) => resolution === 'server',
    );

  /** Its place was taken or gone, so it was kept by itself. */
  const standsAlone = (change: Change, name: string): boolean =>
    /^(project|task|parent)Id$/.test(name) &&
    refusedCreations(change).some(({ resolution, refused }) => resolution === 'local' && refused.foundNoRoom);

  const hasArrived = (change: Change, name: string): boolean =>
    written.some(
      (row) =>
        isOf(change)(row) &&
        // An earlier change may have taken it along, and so may the copy of a refused one.
        (row.step <= change.step || name === 'items' || decisions.some(({ step }) => step === row.step)) &&
        row.at >= change.madeAt &&
        holds(row.fields, name, change),
    );

  /** Two may come to the same, such as the end of an item: the second one then has nothing left to say. */
  const wasThere = (change: Change, name: string): boolean =>
    told.some((row) => isOf(change)(row) && row.at >= change.madeAt && holds(row.fields, name, change));

  /** The copy was made, or settled in its turn when the server refused it too. */
  const isInCopy = (step: number, change: Change, name: string): boolean =>
    written.some((row) => row.step === step && holds(row.fields, name, change)) ||
    decisions.some(
      (row) =>
        row.refused.step === step &&
        (row.resolution === 'server' || (row.resolution === 'copy' && isInCopy(row.step, change, name))),
    );

  const wasSettled = (change: Change, name: string): boolean =>
    decisions.some(({ resolution, refused, step, base, ...row }) => {
      if (!isOf(change)(row) || !holds(refused.fields, name, change)) return false;
      // Both sides had come to the same, and then the other side went on. No two write the same text.
      if (resolution === 'merge') return base !== null && !TEXTS.includes(name) && holds(base, name, change);
      // Where the server has told its version, an item goes only if both sides had changed it.
      if (name === 'items' && change.item && row.server && resolution === 'server') {
        const text = change.item.added ?? change.item.gone ?? '';
        return isDisputed(text, { base, local: refused.fields, server: row.server });
      }
      if (resolution !== 'copy' || !COPIED.includes(name)) return ['server', 'copy'].includes(resolution);
      return isInCopy(step, change, name);
    });

  /** A long text or an item goes only when its writer has it before their eyes. */
  const wasReplacedKnowingly = (change: Change, later: Change, name: string): boolean => {
    if (name === 'items') return later.item !== undefined && later.item.gone === change.item?.added;
    return !LONG.includes(name) || holds(later.seen, name, change);
  };

  const gaveWay = (change: Change, name: string): boolean =>
    changes.some(
      (later) =>
        isOf(change)(later) &&
        later.step > change.step &&
        // Of a refused save, the text may have joined an earlier refusal.
        (later.fate !== 'refused' || LONG.includes(name)) &&
        wasReplacedKnowingly(change, later, name) &&
        // A save that only repeats something else has not replaced it.
        (name in later.fields || holds(later.repeated, name, change)) &&
        isAccountedFor({ ...later, fields: { ...later.repeated, ...later.fields } }, name),
    );

  const isAccountedFor = (change: Change, name: string): boolean =>
    hasArrived(change, name) ||
    wasThere(change, name) ||
    wasSettled(change, name) ||
    isGivenUp(change, name) ||
    leadsNowhere(change, name) ||
    standsAlone(change, name) ||
    gaveWay(change, name);

  const wasDone = ({ step }: Change): boolean =>
    written.some((row) => row.step === step) || decisions.some(({ refused }) => refused.step === step);

  return (change: Change): string | null => {
    const names = Object.keys(change.fields);
    const isWhole = change.act === 'create' || names.length === 0;
    if (isWhole && !wasDone(change) && !isGivenUp(change)) return 'it never reached the server';
    const missing = names.filter((name) => !isAccountedFor(change, name));
    return missing.length > 0 ? `its ${missing.join(' and ')} got lost` : null;
  };
}
