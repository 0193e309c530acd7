import type { WrittenRoute } from '@/shell/written-route';

/** A new checklist is named after what it belongs to. */
export function defaultTitle({ taskTitle, projectName }: WrittenRoute, otherwise: string): string {
  const owner = taskTitle.trim() || projectName;
  return owner ? `${owner} Checklist` : otherwise;
}
