import type { TaskPriority } from '@/data/records';
import type { ColorPalette } from './theme';

/** From the most urgent down, each with its colour. Their names are below "taskDetail.priority". */
export const TASK_PRIORITIES: readonly (readonly [TaskPriority, keyof ColorPalette])[] = [
  ['urgent', 'danger'],
  ['high', 'danger'],
  ['medium', 'warning'],
  ['low', 'success'],
  ['onhold', 'muted'],
];

/** A task without a priority has the medium one; an unknown one has no colour. */
export function priorityColor(priority: string | null | undefined, colors: ColorPalette): string | undefined {
  const [, color] = TASK_PRIORITIES.find(([value]) => value === (priority || 'medium')) ?? [];
  return color && colors[color];
}
