import { isDisputed } from './disputed.ts';
import type { Change, Decision, Journal } from './journal.ts';
import { TEXTS, type Told, type Written } from './written.ts';

type Form = (name: string, value: unknown) => string;

const LONG = ['description', 'richContent'];

// The fields that a copy of a refused record keeps.
const COPIED = ['title', 'richContent', 'fileName', 'items'];

/**
 * Returns a function that tells what got lost of a successful change; null if nothing did. Each field must
 * have reached the server, or been replaced by a later change of the same person, or been decided on in a
 * conflict.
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

  /**
   * The person gave up the refused record, and with it all changes of it. If they kept a copy, they gave up
   * only the fields that a copy doesn't have.
   */
  const isGivenUp = (change: Change, name?: string): boolean =>
    refusedCreations(change).some(
      ({ resolution, step }) =>
        resolution === 'server' ||
        (resolution === 'copy' && change.step < step && (!name || !COPIED.includes(name))),
    );

  /** The field refers to a record that was given up. */
  const leadsNowhere = (change: Change, name: string): boolean =>
    /Id$/.test(name) &&
    refusedCreations({ ...change, record: form(name, change.fields[name]) }).some(
      ({ resolution }) => resolution === 'server',
    );

  /** The record's place was taken or deleted, so it was kept without one. */
  const standsAlone = (change: Change, name: string): boolean =>
    /^(project|task|parent)Id$/.test(name) &&
    refusedCreations(change).some(({ resolution, refused }) => resolution === 'local' && refused.foundNoRoom);

  const hasArrived = (change: Change, name: string): boolean =>
    written.some(
      (row) =>
        isOf(change)(row) &&
        // The change may have been merged into an earlier one, or sent with the copy of a refused record.
        (row.step <= change.step || name === 'items' || decisions.some(({ step }) => step === row.step)) &&
        row.at >= change.madeAt &&
        holds(row.fields, name, change),
    );

  /** Others had made the same change before, such as removing the item, so that this one was dropped. */
  const wasThere = (change: Change, name: string): boolean =>
    told.some((row) => isOf(change)(row) && row.at >= change.madeAt && holds(row.fields, name, change));

  /**
   * The copy made in this step reached the server with the change. Or the copy was refused too, and then
   * given up or copied again.
   */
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
      // The base had the value already, so the merge took a newer one from others. That can't happen to
      // texts, since each is written only once.
      if (resolution === 'merge') return base !== null && !TEXTS.includes(name) && holds(base, name, change);
      // If the server's version is known, an item may be lost only if both sides had changed it.
      if (name === 'items' && change.item && row.server && resolution === 'server') {
        const text = change.item.added ?? change.item.gone ?? '';
        return isDisputed(text, { base, local: refused.fields, server: row.server });
      }
      if (resolution !== 'copy' || !COPIED.includes(name)) return ['server', 'copy'].includes(resolution);
      return isInCopy(step, change, name);
    });

  /** A long text or an item may be replaced only by somebody who sees it. */
  const wasReplacedKnowingly = (change: Change, later: Change, name: string): boolean => {
    if (name === 'items') return later.item !== undefined && later.item.gone === change.item?.added;
    return !LONG.includes(name) || holds(later.seen, name, change);
  };

  const gaveWay = (change: Change, name: string): boolean =>
    changes.some(
      (later) =>
        isOf(change)(later) &&
        later.step > change.step &&
        // The text of a refused save may have been merged into an earlier refused change.
        (later.fate !== 'refused' || LONG.includes(name)) &&
        wasReplacedKnowingly(change, later, name) &&
        // A save that only repeats another text hasn't replaced this one.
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
