import { withOwnChanges } from '@/data/own-changes';
import type { Id } from '@/data/records';
import type { LinkedOwner, LinkedResourceItem } from '../rules/linked-entries';
import { type CreateOpening, type CreateRows, ifUnsaved } from './create-openings';

export type NoteDraft = {
  owner: LinkedOwner;
  /** Named in the new note's title. */
  ownerName: string;
  link: { projectId: Id; taskId?: Id };
  item: LinkedResourceItem;
  /** The note is created with this key, whichever tab or run of the app does it. */
  key?: string;
  /** The text typed so far. A new field starts with it, also after a refusal. */
  text: string;
  /** The `key` of the field, raised after each refusal: a field that has finished can't finish again. */
  tries: number;
  isBeingSaved?: boolean;
  /** An earlier run has left it, and nobody has touched it since: another tab of the browser may save it too. */
  isUntouched?: boolean;
};

/** What was typed in a project, and is neither saved nor discarded. */
export type Writing = Partial<CreateRows & { noteDraft: NoteDraft | null }> & {
  /** The tasks that were unfolded while this was written: the fields below them show again after a restart. */
  unfolded?: readonly Id[];
  /** Earlier versions stored the open row here too. Now it is the last one in `createOpenings`. */
  rootCreateOpen?: CreateOpening | null;
  subtaskCreateTarget?: CreateOpening | null;
};

type Typed<T> = ReadonlyMap<string, T>;

/** Tells texts apart, whether they are being saved or not. */
const nameOf = ({ key, text, task }: CreateOpening) => JSON.stringify([key, text, task?._id]);

const rowsIn = ({ createOpenings = [] }: Writing): Typed<CreateOpening> =>
  new Map(createOpenings.filter(({ text }) => text).map((row) => [nameOf(row), row]));

const notesIn = ({ noteDraft: note }: Writing): Typed<NoteDraft> =>
  new Map(note?.text ? [[`${note.item._id} ${note.text}`, note]] : []);

/**
 * What to store: `stored`, with what was changed here between `before` and `now`. Another tab of the browser may have
 * stored texts of its own. The last row is the one that the next start opens. Undefined if there are no texts at all.
 */
export function withOwnWriting(stored: Writing, before: Writing, now: Writing): Writing | undefined {
  function merged<T>(typedIn: (writing: Writing) => Typed<T>): T[] {
    const [old, own, all] = [typedIn(before), typedIn(now), typedIn(stored)];
    const names = withOwnChanges([...old.keys()], [...own.keys()], [...all.keys()]);
    return names.map((name) => own.get(name) ?? all.get(name)!);
  }
  const rows = merged(rowsIn);
  const noteDraft = merged(notesIn).at(-1) ?? null;
  if (rows.length === 0 && !noteDraft) return undefined;
  const ownName = now.openRow && nameOf(now.openRow);
  const own = rows.find((row) => nameOf(row) === ownName);
  // Else a row that another has closed here, or that another tab has left: nobody would know of its name.
  const open = ifUnsaved(own) ?? rows.filter(ifUnsaved).at(-1) ?? own;
  return {
    createOpenings: [...rows.filter((row) => row !== open), ...(open ? [open] : [])],
    noteDraft,
    unfolded:
      open === own ? now.unfolded : [...new Set([now, stored].flatMap(({ unfolded = [] }) => unfolded))],
  };
}

/** What an earlier run has left. A save that was under way then may have come to nothing, so its text shows again. */
export function reopened({ createOpenings = [], noteDraft, unfolded, ...earlier }: Writing): Writing {
  const open = earlier.rootCreateOpen ?? earlier.subtaskCreateTarget;
  const openRow = createOpenings.find((row) => open && nameOf(row) === nameOf(open)) ?? createOpenings.at(-1);
  for (const row of createOpenings) {
    if (row.isBeingSaved) Object.assign(row, { isBeingSaved: false, wasBeingSaved: true });
  }
  if (noteDraft) Object.assign(noteDraft, { isBeingSaved: false, isUntouched: true });
  return { openRow, createOpenings, noteDraft, unfolded };
}
