import type { AssignedItem } from '@/data/api';
import type { Language } from '@/i18n/language';
import { holdsWords } from '@/i18n/letter-case';
import { plainNoteText } from '@/ui/cards/resource/note-text';
import { factsOf, titleOf } from './item';

function searchText(item: AssignedItem): string {
  const { type, name, title, fileName, projectName, workspaceName, richContent, items } = factsOf(item);
  const texts =
    type === 'note'
      ? [title, richContent]
      : type === 'checklist'
        ? [fileName || title, ...(items ?? []).map(({ text }) => text)]
        : [name || title, projectName];
  return plainNoteText([...texts, workspaceName].filter(Boolean).join(' '));
}

export type AssignedResult = { id: string; type: AssignedItem['type']; title: string };

export function searchAssigned(
  items: readonly AssignedItem[],
  query: string,
  language: Language,
): AssignedResult[] {
  const wanted = plainNoteText(query);
  if (!wanted) return [];
  return items
    .filter((item) => holdsWords(searchText(item), wanted, language))
    .map((item) => ({ id: item._id, type: item.type, title: titleOf(item) }));
}
