import { deviceOf, isNew } from '../history/step.ts';
import { givesUp } from './disputed.ts';
import type { Change, Decision, Journal } from './journal.ts';
import { CONTENT, TEXTS, type Told, type Written } from './written.ts';

const PUT_AWAY = ['archive', 'trash'];
const TAKE_BACK = ['unarchive', 'restore'];

type Form = (name: string, value: unknown) => string;

/**
 * Returns a function that tells what got lost of a successful change; null if nothing did. Each field must
 * have reached the server, or been replaced by a later change of the same person, or been decided on in a
 * conflict. What was written in notes and checklists is checked word by word, in `words.ts`.
 */
export function findMissing({ changes, decisions }: Journal, written: Written[], told: Told[], form: Form) {
  const isOf = (change: Change) => (row: Pick<Written, 'phone' | 'userId' | 'record'>) =>
    deviceOf(row.phone) === deviceOf(change.phone) &&
    row.userId === change.userId &&
    row.record === change.record;

  const holds = (fields: Record<string, unknown>, name: string, change: Change) =>
    name in fields && form(name, fields[name]) === form(name, change.fields[name]);

  const refusedCreations = (change: Change): Decision[] =>
    decisions.filter((row) => isOf(change)(row) && row.refused.isCreation);

  /** The server refused to create the record, and the person gave it up, or kept a copy of what it says. */
  const isGivenUp = (change: Change): boolean =>
    refusedCreations(change).some(
      ({ resolution, step }) => resolution === 'server' || (resolution === 'copy' && change.step < step),
    );

  /** The field refers to a record that was given up. */
  const leadsNowhere = (change: Change, name: string): boolean =>
    /Id$/.test(name) &&
    refusedCreations({ ...change, record: form(name, change.fields[name]) }).some(
      ({ resolution }) => resolution === 'server',
    );

  /** The new record couldn't be created in its project or task, so it was created elsewhere. */
  const standsAlone = (change: Change, name: string): boolean =>
    /^(project|task|parent)Id$/.test(name) &&
    refusedCreations(change).some(({ resolution, refused }) => resolution === 'local' && refused.foundNoRoom);

  const hasArrived = (change: Change, name: string): boolean =>
    written.some(
      (row) =>
        isOf(change)(row) &&
        // A change can also arrive in another request: with an earlier change that it was merged into, or with a
        // copy that the person kept.
        (row.step <= change.step || decisions.some(({ step }) => step === row.step)) &&
        row.at >= change.madeAt &&
        holds(row.fields, name, change),
    );

  /** Others had made the same change before, so that this one was dropped. */
  const wasThere = (change: Change, name: string): boolean =>
    told.some((row) => isOf(change)(row) && row.at >= change.madeAt && holds(row.fields, name, change));

  /** Whether the person gave up the value when they resolved a conflict. */
  const wasSettled = (change: Change, name: string): boolean =>
    decisions.some(({ resolution, refused, base, server, ...row }) => {
      if (!isOf(change)(row) || !holds(refused.fields, name, change)) return false;
      // A value may give way if the base had the same: then the person had changed nothing, and the newer value of
      // others counts. For texts this can't be, since each is written only once.
      if (base !== null && !TEXTS.includes(name) && holds(base, name, change)) return true;
      if (resolution === 'server') return givesUp(name, { base, local: refused.fields, server });
      return resolution === 'copy';
    });

  /**
   * Whether a later change has put another value in the place of this one. A refused change replaces nothing. Only its
   * long text may have replaced that of an earlier refused change, if the two were merged.
   */
  const replaced = (later: Change, change: Change, name: string): boolean => {
    const isText = name === 'description';
    if (!isText && later.fate === 'refused') return false;
    // A long text, and all that was written in another window, may be replaced only by somebody who sees it.
    return holds(later.seen, name, change) || (!isText && later.phone === change.phone);
  };

  const gaveWay = (change: Change, name: string): boolean =>
    changes.some(
      (later) =>
        isOf(change)(later) &&
        later.step > change.step &&
        replaced(later, change, name) &&
        // A save that only repeats another text hasn't replaced this one.
        (name in later.fields || holds(later.repeated, name, change)) &&
        isAccountedFor({ ...later, fields: { ...later.repeated, ...later.fields } }, name),
    );

  /** What was put away and taken back again needn't reach the server, nor what it had as wanted. */
  const isWhereWanted = (change: Change): boolean =>
    TAKE_BACK.includes(change.act)
      ? told.some(
          ({ fields, ...row }) =>
            isOf(change)(row) && row.at >= change.madeAt && !fields.isArchived && !fields.isDeleted,
        )
      : PUT_AWAY.includes(change.act) &&
        changes.some(
          (later) => isOf(change)(later) && later.step > change.step && TAKE_BACK.includes(later.act),
        );

  const isAccountedFor = (change: Change, name: string): boolean =>
    hasArrived(change, name) ||
    wasThere(change, name) ||
    wasSettled(change, name) ||
    isGivenUp(change) ||
    leadsNowhere(change, name) ||
    standsAlone(change, name) ||
    (name === 'status' && isWhereWanted(change)) ||
    gaveWay(change, name);

  const wasDone = ({ act, step, record }: Change): boolean =>
    written.some((row) => (isNew(act) ? row.isCreation && row.record === record : row.step === step)) ||
    decisions.some(({ refused }) => refused.step === step);

  return (change: Change): string | null => {
    const names = Object.keys(change.fields).filter((name) => !change.writing || !CONTENT.includes(name));
    const isWhole = isNew(change.act) || names.length === 0;
    if (isWhole && !wasDone(change) && !isGivenUp(change) && !isWhereWanted(change))
      return 'it never reached the server';
    const missing = names.filter((name) => !isAccountedFor(change, name));
    return missing.length > 0 ? `its ${missing.join(' and ')} got lost` : null;
  };
}
