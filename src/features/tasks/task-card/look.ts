import { formatDeviceDateTime } from '@/data/device-time';
import type { Task } from '@/data/records';
import { dateOf } from '@/data/times';
import { isSameDay } from '@/ui/calendar-days';
import type { ColorPalette } from '@/ui/theme';

/** The column on the left of every row of the tree: a task's marker, a create row's "+". */
export const TASK_MARKER_WIDTH = 28;
/** The room on both sides of a row. */
export const TASK_ROW_INSET = 12;

export type VisualState = 'done' | 'review' | 'revision' | 'overdue' | 'doing' | 'todo';

export type TaskStatusPaletteEntry = {
  /** Shown in the marker of a task that can't be expanded. */
  icon?: 'hourglass-outline' | 'arrow-undo';
  text: string;
};

const LIGHT: Record<VisualState, TaskStatusPaletteEntry> = {
  done: { text: '#708765' },
  doing: { text: '#6D8990' },
  todo: { text: '#AD8259' },
  review: { text: '#B78A55', icon: 'hourglass-outline' },
  revision: { text: '#B76565', icon: 'arrow-undo' },
  overdue: { text: '#B17B7C' },
};

const DARK: Record<VisualState, TaskStatusPaletteEntry> = {
  done: { text: '#B4C9A4' },
  doing: { text: '#A9C5C9' },
  todo: { text: '#E4BE94' },
  review: { text: '#D0A46E', icon: 'hourglass-outline' },
  revision: { text: '#D58A8A', icon: 'arrow-undo' },
  overdue: { text: '#DDB2B4' },
};

type Stated = Pick<Task, 'status' | 'reviewState' | 'dueDate'>;

export function visualState({ status, reviewState, dueDate }: Stated, today: Date): VisualState {
  if (status === 'done') return 'done';
  if (reviewState === 'pending') return 'review';
  if (reviewState === 'changes_requested') return 'revision';
  if (dueDate && new Date(dueDate) < today) return 'overdue';
  return status === 'doing' ? 'doing' : 'todo';
}

export const taskStatusPalette = (task: Stated, isDark: boolean, today: Date): TaskStatusPaletteEntry =>
  (isDark ? DARK : LIGHT)[visualState(task, today)];

export type TaskDateMeta = { label: string; color: string; titleColor?: string };

/** A task's dates as one label, coloured from the due day on; null for a task without dates. */
export function taskDateMeta(
  task: Pick<Task, 'startDate' | 'createdAt' | 'dueDate' | 'status'>,
  language: string,
  colors: ColorPalette,
  today: Date,
): TaskDateMeta | null {
  const due = dateOf(task.dueDate);
  const dates = [dateOf(task.startDate || task.createdAt), due].filter((date) => date !== null);
  if (dates.length === 0) return null;
  const label = dates
    .map((date) => formatDeviceDateTime(date, language, { day: 'numeric', month: 'short' }))
    // Non-breaking spaces: if the label takes two lines, each date stays whole.
    .map((date) => date.replaceAll(' ', '\u00a0'))
    .join(' – ');
  const titleColor = due && task.status !== 'done' ? dueColor(due, colors, today) : undefined;
  return { label, color: titleColor ?? colors.muted, titleColor };
}

function dueColor(due: Date, colors: ColorPalette, today: Date): string | undefined {
  if (due < today) return colors.danger;
  return isSameDay(due, today) ? colors.warning : undefined;
}
