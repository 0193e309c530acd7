import { hasSameItems } from './copies/checklist-items';
import type { Fields } from './ledger/operation';

/** What people write, and editors save together whichever part of it was changed. */
const WRITTEN = ['name', 'title', 'description', 'richContent', 'drawingData', 'images', 'fileName', 'items'];

/** An edit with the stored copy of its record from before it. */
export type Edit = { fields: Fields; base: Fields | null };

export const isSame = (one: unknown, other: unknown) =>
  JSON.stringify(one ?? '') === JSON.stringify(other ?? '');

export const isSameValue = (name: string, one: Fields, other: Fields): boolean =>
  name === 'items' ? hasSameItems(one, other) : isSame(one[name], other[name]);

/** Whether an editor held another text than the stored copy: somebody has written there since. */
export const heldOtherWords = (editor: Fields, copy: Fields): boolean =>
  WRITTEN.some((name) => name in editor && copy[name] != null && !isSameValue(name, editor, copy));

/**
 * Whether an edit made after a refusal takes the place of a refused field. Repeating the server's text
 * doesn't: what the person wrote would be gone without their having been asked. Their screen may have shown
 * another copy than the stored one, so of several texts that differ from it none is sure to be theirs.
 */
export function replaces({ fields, base }: Edit, refused: Fields, name: string): boolean {
  if (!(name in fields)) return false;
  if (!WRITTEN.includes(name) || isSame(fields[name], refused[name])) return true;
  const sent = WRITTEN.filter((text) => text in fields);
  const changed = sent.filter((text) => !base || !isSame(fields[text], base[text]));
  return changed.length === 1 && changed[0] === name;
}
