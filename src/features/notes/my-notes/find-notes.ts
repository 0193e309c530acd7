import type { Note } from '@/data/records';
import { visibleText } from '../rules/content';

/** The notes whose title or text hold the query; none without one. `lower` knows the interface's letters. */
export function findNotes(
  notes: readonly Note[],
  query: string,
  lower: (text: string) => string,
): readonly Note[] {
  const wanted = lower(query).trim();
  if (!wanted) return [];
  const textOf = ({ title = '', richContent }: Note) => `${title} ${visibleText(richContent)}`;
  return notes.filter((note) => lower(textOf(note)).includes(wanted));
}
