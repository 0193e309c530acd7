/*
 * Turns stored items into searchable rows and finds those that contain a query. Titles, bodies and
 * the query go through the same normalization, so they can be compared as plain substrings.
 */
import { madeOnce } from '@/data/made-once';
import type { Id, ResourceType } from '@/data/records';
import type { ResourceItem } from '@/data/resource-item';
import { normalizeSearchText } from '@/data/tasks';
import { plainNoteText } from '@/ui/cards/resource/note-text';

export type StoredRow = {
  type: ResourceType;
  id: Id;
  projectId: Id;
  projectName?: string;
  title: string;
  /** The normalized text in which the query is searched. */
  searchText: string;
};

function nameOf(item: ResourceItem): string | undefined {
  if (item.resourceType === 'project') return item.name;
  return item.resourceType === 'checklist' ? item.fileName : item.title;
}

/**
 * Projects and tasks have no body here and are found by title alone. A checklist joins the texts
 * of its entries with spaces, so neighbouring words do not run together.
 */
function bodyOf(item: ResourceItem): string {
  if (item.resourceType === 'note') return plainNoteText(item.richContent);
  if (item.resourceType === 'checklist') return (item.items ?? []).map(({ text }) => text ?? '').join(' ');
  return '';
}

/** `untitled` returns the title for items without a name. */
export const searchRows = madeOnce(
  (items: readonly ResourceItem[], untitled: (type: ResourceType) => string): StoredRow[] =>
    items.map((item) => {
      // An empty name counts as missing too. The substitute title also goes into the search text,
      // so unnamed items can be found by it.
      const title = nameOf(item) || untitled(item.resourceType);
      return {
        type: item.resourceType,
        id: item._id,
        projectId: item._id,
        projectName: item.resourceType === 'project' ? item.name : undefined,
        title,
        searchText: normalizeSearchText(`${title} ${bodyOf(item)}`),
      };
    }),
);

/**
 * A query that is blank after normalization finds nothing; without this check the empty string
 * would match each row.
 */
export function findRows(rows: readonly StoredRow[], query: string): StoredRow[] {
  const wanted = normalizeSearchText(query);
  return wanted ? rows.filter(({ searchText }) => searchText.includes(wanted)) : [];
}
