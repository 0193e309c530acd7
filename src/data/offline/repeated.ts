import { CONTENT_FIELDS, NAMES, TEXTS } from '../content-fields';
import { isSameContent } from '../is-same';
import { hasSameItems } from './copies/checklist-items';
import type { Fields } from './ledger/operation';

/** Fields that people write. Editors save them together, even if only one was changed. */
const WRITTEN = [...NAMES, ...TEXTS, 'images', 'items'];

/** An edit, and the stored copy of its record as it was before. */
export type Edit = { fields: Fields; base: Fields | null };

export const isSameValue = (name: string, one: Fields, other: Fields): boolean =>
  name === 'items' ? hasSameItems(one, other) : isSameContent(one[name], other[name]);

const CONTENT: readonly string[] = [...WRITTEN, ...CONTENT_FIELDS.note, ...CONTENT_FIELDS.checklist];

/** Whether an editor held other content than the stored copy: then somebody has changed it since. */
export const heldOtherWords = (editor: Fields, copy: Fields): boolean =>
  CONTENT.some((name) => name in editor && copy[name] != null && !isSameValue(name, editor, copy));

/**
 * Whether an edit made after a refusal replaces a refused field. It doesn't if it only repeats the server's
 * text: the refused one would be dropped without asking. A text counts as typed by the user if it alone
 * differs from the stored copy. If several do, the screen may have shown another copy.
 */
export function replaces({ fields, base }: Edit, refused: Fields, name: string): boolean {
  if (!(name in fields)) return false;
  if (!WRITTEN.includes(name) || isSameContent(fields[name], refused[name])) return true;
  const sent = WRITTEN.filter((text) => text in fields);
  const changed = sent.filter((text) => !base || !isSameContent(fields[text], base[text]));
  return changed.length === 1 && changed[0] === name;
}
