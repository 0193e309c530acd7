import { withListOrder } from '@/data/list-order/placements';
import type { Id, Project } from '@/data/records';
import { isPinOf } from '@/data/resource-pins';

type Placements = Parameters<typeof withListOrder>[1];

// What has no time sorts last.
const changedAt = ({ updatedAt }: Project): number => Date.parse(updatedAt ?? '') || 0;

/** The pinned project, then those that changed last. */
export function newestProjects(projects: readonly Project[], pinnedId: Id | null): Project[] {
  const rank = ({ _id }: Project) => Number(isPinOf(pinnedId, _id));
  return [...projects].sort((one, other) => rank(other) - rank(one) || changedAt(other) - changedAt(one));
}

/** The same with the places that were made by hand. */
export const placedProjects = (projects: readonly Project[], placements: Placements, pinnedId: Id | null) =>
  withListOrder(projects, placements, ({ _id }) => isPinOf(pinnedId, _id));
