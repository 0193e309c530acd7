import type { TFunction } from 'i18next';
import type { Task } from '@/data/records';
import { reviewStateMeta } from '@/features/review';
import { countText } from '@/i18n';
import type { HeaderAction } from '@/ui/anchored-actions';
import type { IconName } from '@/ui/icons';
import type { ColorPalette } from '@/ui/theme';
import { taskDateMeta } from './look';

/** What a task's menu may offer. Each entry shows only if its handler is given. */
const HANDLERS = [
  'onStatusPress',
  'onReviewPress',
  'onBlockerPress',
  'onPriorityPress',
  'onDatePress',
  'onReminder',
  'onOpenChat',
  'onActivity',
  'onAssigneesPress',
] as const;

export type TaskMenuHandlers = Partial<Record<(typeof HANDLERS)[number], () => void>>;

export const menuLength = (handlers: TaskMenuHandlers): number =>
  HANDLERS.filter((name) => handlers[name]).length;

type Surroundings = {
  t: TFunction;
  language: string;
  colors: ColorPalette;
  isDark: boolean;
  today: Date;
  unseenActivityCount: number;
};

export const isAwaitingReview = ({ reviewState }: Task): boolean =>
  reviewState === 'pending' || reviewState === 'changes_requested';

const isInReview = (task: Task): boolean => task.status !== 'done' && isAwaitingReview(task);

export const isBlocked = ({ status, blockedAt }: Task): boolean => status !== 'done' && Boolean(blockedAt);

/** The entries of a task's menu, from top to bottom. */
export function taskMenuEntries(
  task: Task,
  handlers: TaskMenuHandlers,
  { t, language, colors, isDark, today, unseenActivityCount }: Surroundings,
): HeaderAction[] {
  const review = reviewStateMeta(task.reviewState, colors);
  const date = taskDateMeta(task, language, colors, today);
  const count = unseenActivityCount > 0 ? ` (${countText(unseenActivityCount)})` : '';
  const labelled = (key: 'status' | 'priority' | 'date', title?: string) =>
    title ? `${t(`taskDetail.actions.${key}`)}: ${title}` : t(`taskDetail.actions.${key}`);

  const status = isInReview(task)
    ? { title: t(`taskReview.state.${task.reviewState!}`), ...review! }
    : statusLook(task, t, colors);
  const priority = priorityLook(task, t, colors);
  const entries: [Omit<HeaderAction, 'onPress'>, (() => void) | undefined][] = [
    [
      { key: 'status', ...status, accessibilityLabel: labelled('status', status.title) },
      handlers.onStatusPress,
    ],
    [
      {
        key: 'review',
        title: t('taskReview.menu'),
        icon: review?.icon ?? 'shield-checkmark-outline',
        color: review?.color ?? colors.primary,
      },
      handlers.onReviewPress,
    ],
    [
      isBlocked(task)
        ? { key: 'blocker', title: t('taskBlocker.menuBlocked'), icon: 'warning', color: colors.danger }
        : { key: 'blocker', title: t('taskBlocker.menu'), icon: 'hand-left-outline', color: colors.text },
      handlers.onBlockerPress,
    ],
    [
      { key: 'priority', ...priority, accessibilityLabel: labelled('priority', priority.title) },
      handlers.onPriorityPress,
    ],
    [
      {
        key: 'date',
        icon: 'calendar-outline',
        title: date?.label ?? t('taskCard.actions.addDate'),
        color: date?.color ?? colors.muted,
        titleColor: date ? date.titleColor : colors.subtleText,
        accessibilityLabel: labelled('date', date?.label),
      },
      handlers.onDatePress,
    ],
    [
      {
        key: 'reminder',
        title: t('taskCard.actions.reminder'),
        icon: 'alarm-outline',
        color: colors.primary,
      },
      handlers.onReminder,
    ],
    [
      {
        key: 'chat',
        title: t('taskCard.actions.openChat'),
        icon: 'chatbubble-outline',
        color: isDark ? '#78C7B3' : '#3D8F7C',
      },
      handlers.onOpenChat,
    ],
    [
      {
        key: 'activity',
        title: t('taskCard.actions.activity') + count,
        icon: 'time-outline',
        color: count ? colors.primary : colors.text,
      },
      handlers.onActivity,
    ],
    [
      {
        key: 'assignees',
        title: t('taskCard.actions.assign'),
        icon: 'share-social-outline',
        color: colors.text,
      },
      handlers.onAssigneesPress,
    ],
  ];
  return entries.flatMap(([entry, onPress]) => (onPress ? [{ ...entry, onPress }] : []));
}

type Look = { title: string; icon: IconName; color: string; titleColor?: string };

function statusLook(task: Task, t: TFunction, colors: ColorPalette): Look {
  const status = task.status || 'todo';
  const title = t(`taskDetail.status.${status}`);
  if (status === 'done') return { title, icon: 'checkmark-circle', color: colors.success };
  if (status === 'doing') return { title, icon: 'time-outline', color: colors.warning };
  return { title, icon: 'ellipse-outline', color: colors.primary };
}

function priorityLook(task: Task, t: TFunction, colors: ColorPalette): Look {
  const priority = task.priority || 'medium';
  const title = t(`taskDetail.priority.${priority}`);
  if (priority !== 'urgent' && priority !== 'high')
    return { title, icon: 'flag-outline', color: colors.muted };
  const color = priority === 'urgent' ? colors.danger : colors.warning;
  return { title, icon: 'flag', color, titleColor: color };
}
