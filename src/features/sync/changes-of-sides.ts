import { NAMES } from '@/data/content-fields';
import { isSameContent } from '@/data/is-same';
import type { Fields, SavedItem } from '@/data/offline';
import { type SyncConflict, typedItems } from '@/data/sync';
import { normalizeLine } from '@/data/unseen-changes';
import { plainNoteText } from '@/ui/cards/resource/note-text';

type Refused = Pick<SyncConflict, 'baseData' | 'localData' | 'serverData' | 'fieldConflicts'>;

/** A row of a table is one line: a cell often says the same as another one. */
const linesOf = (note: Fields | null): string[] =>
  String(note?.richContent ?? '')
    .replace(/<li\b[^<>]* data-checked="true"[^<>]*>/g, '$&✓ ')
    .replace(/<\/p>(?=\s*<\/t[dh]>)/g, '')
    .split(/<\/(?:p|h\d|li|tr|pre)>/)
    .map((line) => normalizeLine(plainNoteText(line)))
    .filter(Boolean);

/** The same photo can have the server's address in front in one version, and not in the other. */
const photosOf = (note: Fields | null): string[] =>
  String(note?.richContent ?? '').match(/\/api\/files\/[0-9a-f]{24}/gi) ?? [];

const itemsOf = (list: Fields | null) => (list?.items ?? []) as SavedItem[];

/** Named as in the card's list of disputed fields. */
const VALUES = ['status', 'priority', 'startDate', 'dueDate'];

const withName = (name: string, value: unknown): string =>
  `${name}: ${value && name.endsWith('Date') ? new Date(String(value)).toLocaleDateString('tr-TR') : value || '–'}`;

/**
 * What each side has changed since they had the same version, where the refused change touches it: a change of the
 * drawing isn't about what others have written in the text. A name counts only if both have changed it.
 */
export function changesOfSides({ baseData, localData, serverData, fieldConflicts }: Refused) {
  const before = new Set([...linesOf(baseData), ...photosOf(baseData)]);
  const isNew = (part: string) => !before.has(part);
  const changesIn = (copy: Fields | null): string[] => {
    if (!copy) return [];
    const isChanged = (name: string) => name in localData && !isSameContent(copy[name], baseData?.[name]);
    const names = NAMES.filter((name) => fieldConflicts.includes(name) && copy[name]);
    const values = VALUES.filter((name) => baseData && isChanged(name));
    const items = isChanged('items') ? typedItems({ baseData, localData: copy }) : [];
    const kept = new Set(itemsOf(copy).map(({ _id }) => _id));
    // A save leaves out archived items, which doesn't remove them.
    const isRemoved = ({ _id, isArchived }: SavedItem) => !isArchived && !kept.has(_id);
    // Without a version of the server, the person may no longer see the list, nor what others wrote in it.
    const removed = serverData && isChanged('items') ? itemsOf(baseData).filter(isRemoved) : [];
    const text = isChanged('richContent') ? copy : null;
    return [
      ...names.map((name) => String(copy[name])),
      ...values.map((name) => withName(name, copy[name])),
      ...items.flatMap((item) => (item.text ? `• ${item.text}` : [])),
      ...removed.map((item) => `✕ ${item.text}`),
      ...linesOf(text).filter(isNew),
      ...photosOf(text).flatMap((photo) => (isNew(photo) ? '📷' : [])),
      ...(isChanged('drawingData') ? ['✏️'] : []),
    ];
  };
  return { server: changesIn(serverData), local: changesIn(localData) };
}
