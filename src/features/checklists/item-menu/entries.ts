import type { TFunction } from 'i18next';
import { ownEntry } from '@/data/own-entry';
import { reviewStateMeta } from '@/features/review';
import type { IconName } from '@/ui/icons';
import type { ColorPalette } from '@/ui/theme';
import type { ShownItem } from '../rules/item';
import type { ReviewRights } from '../rules/rights';

export type MenuKey =
  'reminder' | 'date' | 'priority' | 'review' | 'share' | 'comments' | 'archive' | 'delete';

export type MenuRights = {
  /** The viewer may change items. */
  canManage?: boolean;
  canShare?: boolean;
  canRemind?: boolean;
  canDelete?: (item: ShownItem) => boolean;
  canComplete?: boolean;
  showNavigation?: boolean;
  review?: ReviewRights | null;
  /** Everyone ticks for themselves. */
  personalMode?: boolean;
  reminderItemIds?: ReadonlySet<string>;
};

export type MenuEntry = { key: MenuKey; icon: IconName; color: string; label: string };

const REVIEWED = ['pending', 'changes_requested', 'approved'];

/** Whether there is something to submit, approve or send back. */
export const isReviewable = ({ done, reviewState }: ShownItem): boolean =>
  !!done || REVIEWED.includes(reviewState ?? '');

/** The entries of an item's menu. An item that isn't saved yet has none. */
export function menuEntries(
  item: ShownItem,
  rights: MenuRights,
  colors: ColorPalette,
  t: TFunction,
): MenuEntry[] {
  if (!item._id) return [];
  const { canManage = false, review, showNavigation = true, personalMode = false } = rights;
  const hasReminder = !!rights.reminderItemIds?.has(String(item._id));
  const hasDate = !!(item.startDate || item.dueDate);
  const { priority } = item;
  const assignees = item.assignees ?? [];
  const priorityColors: Record<string, string> = { urgent: colors.danger, high: colors.warning };
  const reviewLook = reviewStateMeta(item.reviewState, colors);
  const offered: [boolean, MenuEntry][] = [
    [
      !!rights.canRemind,
      {
        key: 'reminder',
        icon: hasReminder ? 'alarm' : 'alarm-outline',
        color: hasReminder ? colors.warning : colors.primary,
        label: t('checklistDetail.actions.reminder'),
      },
    ],
    [
      canManage,
      {
        key: 'date',
        icon: 'calendar-outline',
        color: colors.primary,
        label: t(`checklistItem.actions.${hasDate ? 'changeDate' : 'date'}`),
      },
    ],
    [
      canManage,
      {
        key: 'priority',
        icon: priority ? 'flag' : 'flag-outline',
        color: ownEntry(priorityColors, priority ?? '') ?? colors.muted,
        label: t(priority ? `taskDetail.priority.${priority}` : 'checklistItem.actions.priority'),
      },
    ],
    [
      !personalMode && isReviewable(item) && !!(review?.canReview || rights.canComplete),
      {
        key: 'review',
        icon: reviewLook?.icon ?? 'shield-checkmark-outline',
        color: reviewLook?.color ?? colors.primary,
        label: t('taskReview.menu'),
      },
    ],
    [
      !!rights.canShare,
      {
        key: 'share',
        icon: 'person-add-outline',
        color: colors.primary,
        label:
          assignees.length > 0
            ? t('checklistItem.actions.shareCount', { count: assignees.length })
            : t('checklistItem.actions.share'),
      },
    ],
    [
      showNavigation,
      {
        key: 'comments',
        icon: 'chatbubble-outline',
        color: colors.text,
        label: t('checklistItem.actions.comments'),
      },
    ],
    [
      canManage,
      {
        key: 'archive',
        icon: 'archive-outline',
        color: colors.warning,
        label: t('checklistItem.actions.archive'),
      },
    ],
    [
      !!rights.canDelete?.(item),
      {
        key: 'delete',
        icon: 'trash-outline',
        color: colors.danger,
        label: t('checklistDetail.actions.delete'),
      },
    ],
  ];
  return offered.filter(([isOffered]) => isOffered).map(([, entry]) => entry);
}
