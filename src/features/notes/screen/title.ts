import type { WrittenRoute } from '@/shell/written-route';

/** A note without a title is named after what it belongs to. */
export function fallbackTitle({ taskTitle, projectName }: WrittenRoute, otherwise: string): string {
  const owner = (taskTitle || projectName).trim();
  return owner ? `${owner} Not` : otherwise;
}
