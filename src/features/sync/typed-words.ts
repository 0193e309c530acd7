import type { Fields } from '@/data/offline';
import { type SyncConflict, typedItems } from '@/data/sync';
import { normalizeLine } from '@/data/unseen-changes';
import { plainNoteText } from '@/ui/cards/resource/note-text';

type Refused = Pick<SyncConflict, 'resource_type' | 'baseData' | 'localData' | 'serverData'>;

const linesOf = (note: Fields | null): string[] =>
  String(note?.richContent ?? '')
    .replace(/<li\b[^<>]* data-checked="true"[^<>]*>/g, '$&✓ ')
    .split(/<\/(?:p|h\d|li|t[dh]|pre)>/)
    .map((line) => normalizeLine(plainNoteText(line)))
    .filter(Boolean);

/** The same photo can have the server's address in front in one version, and not in the other. */
const photosOf = (note: Fields | null): string[] =>
  String(note?.richContent ?? '').match(/\/api\/files\/[0-9a-f]{24}/gi) ?? [];

/** What each side has written in a note or a checklist since they had the same version. */
export function typedWords({ resource_type, baseData, localData, serverData }: Refused) {
  const typedIn = (copy: Fields | null): string[] => {
    if (resource_type === 'checklist')
      return typedItems({ baseData, localData: copy ?? {} }).flatMap(({ text }) => (text ? `• ${text}` : []));
    const before = new Set([...linesOf(baseData), ...photosOf(baseData)]);
    const isNew = (part: string) => !before.has(part);
    const photos = photosOf(copy).flatMap((photo) => (isNew(photo) ? '📷' : []));
    return [...linesOf(copy).filter(isNew), ...photos];
  };
  // A change that doesn't touch the text isn't about what others have written there.
  const isAboutText = 'richContent' in localData || 'items' in localData;
  return { server: isAboutText ? typedIn(serverData) : [], local: typedIn(localData) };
}
