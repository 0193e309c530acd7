import type { Checklist } from '@/data/records';

/** The checklists whose name or items hold the query; none without one. `lower` knows the interface's letters. */
export function findChecklists(
  checklists: readonly Checklist[],
  query: string,
  lower: (text: string) => string,
): readonly Checklist[] {
  const wanted = lower(query).trim();
  if (!wanted) return [];
  const textOf = ({ fileName = '', items = [] }: Checklist) =>
    `${fileName} ${items.map(({ text }) => text).join(' ')}`;
  return checklists.filter((checklist) => lower(textOf(checklist)).includes(wanted));
}
