/*
 * Builds the menu and swipe actions for one linked item. The menu holds the item's activity, if it
 * has its own, and the swipe actions archive or delete it. `useLinkedItem` does the renaming and
 * asks before an item is taken away; this hook only decides what is offered.
 */
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import type { SwipeAction } from '@/ui/swipe-row';
import { useAppTheme } from '@/ui/theme';
import type { LinkedOwner, LinkedResourceEntry } from '../rules/linked-entries';
import { clearUnseen } from '../sheets/unseen-counts';
import { useScreen, useTaskScreen } from '../TaskScreenContext';
import type { LinkedResourceAction } from './menu/LinkedResourceMenu';
import { useLinkedItem } from './useLinkedItem';

/** The menu that was pressed closes first. */
const SHEET_DELAY_MS = 300;

/** A linked item's menu and its swipe actions. `mayManage` is the right to change what its owner links. */
export function useLinkedActions(owner: LinkedOwner, entry: LinkedResourceEntry, mayManage: boolean) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useTaskScreen();
  const { type, item } = entry;
  const { rename, askToArchive, askToDelete } = useLinkedItem(owner, entry);
  // Counts are stored by type and id together, as in `note:42`. An item without an entry counts as
  // 0, which shows no badge.
  const unseen = useScreen((state) => state.unseenActivityCounts[`${type}:${item._id}`] ?? 0);

  // The unseen count is cleared at once, while the sheet waits for the delay.
  function openActivity() {
    clearUnseen(screen, type, item._id);
    // Notes and checklists have separate fields in the screen's state, and a checklist's takes the
    // bare id.
    const sheet =
      type === 'note' ? { activitySheetTarget: { type, id: item._id } } : { checklistActivityId: item._id };
    after(SHEET_DELAY_MS, () => screen.set(sheet));
  }

  // What happens to a task's checklist is told with the task's own activity.
  const hasActivity = type === 'note' || owner === 'project';
  // Empty for a task's checklist, in which case `LinkedResourceMenu` draws no button.
  const menuActions: LinkedResourceAction[] = hasActivity
    ? [
        {
          key: 'activity',
          icon: 'time-outline',
          label: t(type === 'note' ? 'blankNote.actions.activity' : 'checklistDetail.actions.activity'),
          color: unseen > 0 ? colors.primary : colors.text,
          badge: unseen,
          onPress: openActivity,
        },
      ]
    : [];

  // `mayManage` governs only these two. The activity stays available to users who may not change
  // the item.
  const swipeActions: SwipeAction[] = mayManage
    ? [
        {
          key: 'archive',
          icon: 'archive-outline',
          label: t('taskLinks.actions.archive'),
          color: colors.warning,
          onPress: askToArchive,
        },
        {
          key: 'delete',
          icon: 'trash-outline',
          label: t('taskLinks.actions.delete'),
          color: colors.danger,
          onPress: askToDelete,
        },
      ]
    : [];

  return { menuActions, swipeActions, rename };
}
