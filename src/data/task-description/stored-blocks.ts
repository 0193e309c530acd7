/** A stored part of a description. It is an object, but its fields aren't checked. */
export type StoredBlock = { id?: unknown; type?: unknown; text?: unknown; done?: unknown };

export const CURRENT_FORM = '__DESCV4__';

const asRecord = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : {};

const hasText = ({ text }: StoredBlock) => String(text || '').trim() !== '';

function readBlocks(content: unknown): StoredBlock[] {
  const { blocks } = asRecord(content);
  return Array.isArray(blocks) ? blocks.map(asRecord) : [];
}

function readItems(items: unknown): StoredBlock[] {
  if (!Array.isArray(items)) return [];
  return items
    .map(asRecord)
    .map(({ id, text, done }) => ({ id, type: 'check', text, done }))
    .filter(hasText);
}

function readTextAndItems(content: unknown): StoredBlock[] {
  const { text, items } = asRecord(content);
  return [{ text }, ...readItems(items)].filter(hasText);
}

/** Every form ever stored, by its marker. Only the first is still written. */
const FORMS: [marker: string, read: (content: unknown) => StoredBlock[]][] = [
  [CURRENT_FORM, readBlocks],
  ['__DESCV3__', readBlocks],
  ['__DESCV2__', readTextAndItems],
  ['__CHECKLIST__', readItems],
];

function parse(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return null;
  }
}

/** The blocks of a description in one of the stored forms; null for a text that is in none of them. */
export function storedBlocks(description: string): StoredBlock[] | null {
  const form = FORMS.find(([marker]) => description.startsWith(marker));
  return form ? form[1](parse(description.slice(form[0].length))) : null;
}
