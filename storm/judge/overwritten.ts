import { replaces } from './disputed.ts';
import type { Journal } from './journal.ts';
import { type Sightings, textsOf } from './sightings.ts';
import type { Written } from './written.ts';

type Fields = Record<string, unknown>;

const NAMES = ['name', 'title', 'fileName'];

/**
 * Checks that nobody has replaced a text without having seen it, be it of another person or phone, or one that they
 * wrote themselves after the change that replaced it. A text that was given up in a conflict doesn't count.
 */
export function findOverwritten(journal: Journal, written: Written[], sightings: Sightings): void {
  const { changes, decisions, report } = journal;
  /** The fields of each record after the changes checked so far. */
  const present = new Map<string, Fields>();
  /** Who first wrote each text of a record, and on which phone. */
  const authors = new Map<string, string>();

  const wasTypedBy = (text: string, record: string) =>
    changes.find((change) => change.record === record && textsOf(change.fields).includes(text));

  /**
   * The change that gave the field this value. One request may carry several changes, and `row.step` is only
   * that of the first.
   */
  const originOf = (row: Written, name: string) =>
    changes.findLast(
      ({ phone, userId, record, madeAt, fields, repeated }) =>
        phone === row.phone &&
        userId === row.userId &&
        record === row.record &&
        madeAt <= row.at &&
        JSON.stringify({ ...repeated, ...fields }[name]) === JSON.stringify(row.fields[name]),
    ) ?? changes.find(({ step }) => step === row.step);

  const wasChosen = (row: Written, name: string, text: string, madeIn: number): boolean =>
    decisions.some(({ refused, resolution, server, base, ...decision }) => {
      // What the person has replaced with their own version stays replaced when they write on.
      const isBefore =
        resolution === 'local' &&
        decision.step < madeIn &&
        decision.phone === row.phone &&
        decision.userId === row.userId &&
        decision.record === row.record;
      if (refused.step !== row.step && !isBefore) return false;
      // A name that was refused with a text that is too long is compared with nothing: the last one wins.
      if (resolution === 'local' && !server && NAMES.includes(name)) return true;
      const isReplacing = resolution === 'local' && replaces(name, { base, local: refused.fields, server });
      const isKnown = [server, base].some((copy) => copy && textsOf(copy).includes(text));
      return isKnown && (isReplacing || resolution === 'merge');
    });

  // Only queued changes, which have a `clientOperationId`, and texts that name a revision are checked: of all
  // others the last one wins, also of names that are sent along with a text.
  const isCareful = ({ fields }: Written, name: string) =>
    'clientOperationId' in fields || ('baseRevision' in fields && !NAMES.includes(name));

  for (const row of written) {
    const before = present.get(row.record) ?? {};
    for (const name of Object.keys(row.fields)) {
      const now = textsOf({ [name]: row.fields[name] });
      const origin = originOf(row, name);
      for (const text of textsOf({ [name]: before[name] })) {
        const typed = wasTypedBy(text, row.record);
        if (now.includes(text) || !isCareful(row, name) || !origin || !typed) continue;
        const isOwn = authors.get(`${row.record} ${text}`) === `${row.phone} ${row.userId}`;
        if (isOwn && typed.step <= origin.step) continue;
        if (
          sightings.hadSeen(row, row.record, text, origin.madeAt) ||
          wasChosen(row, name, text, origin.step)
        )
          continue;
        report(
          'overwritten',
          `${row.call} replaced "${text}" in ${row.record}, which its author had not seen`,
        );
      }
      for (const text of now) {
        const place = `${row.record} ${text}`;
        if (!authors.has(place)) authors.set(place, `${row.phone} ${row.userId}`);
      }
    }
    present.set(row.record, { ...before, ...row.fields });
  }
}
