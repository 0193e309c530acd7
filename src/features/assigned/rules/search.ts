import type { AssignedItem } from '@/data/api';
import { lowerTurkish } from '@/data/turkish';
import { plainNoteText } from '@/ui/cards/resource/note-text';
import { factsOf, titleOf } from './item';

const plain = (text: string) => lowerTurkish(plainNoteText(text));

function searchText(item: AssignedItem): string {
  const { type, name, title, fileName, projectName, workspaceName, richContent, items } = factsOf(item);
  const texts =
    type === 'note'
      ? [title, richContent]
      : type === 'checklist'
        ? [fileName || title, ...(items ?? []).map(({ text }) => text)]
        : [name || title, projectName];
  return plain([...texts, workspaceName].filter(Boolean).join(' '));
}

export type AssignedResult = { id: string; type: AssignedItem['type']; title: string };

export function searchAssigned(items: readonly AssignedItem[], query: string): AssignedResult[] {
  const wanted = plain(query).trim();
  if (!wanted) return [];
  return items
    .filter((item) => searchText(item).includes(wanted))
    .map((item) => ({ id: item._id, type: item.type, title: titleOf(item) }));
}
