import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { useAppTheme } from '@/ui/theme';
import type { LinkedRow } from '../rules/tree-rows';
import { clearUnseen } from '../store/unseen-counts';
import { useScreen, useTaskScreen } from '../TaskScreenContext';
import type { LinkedResourceAction } from './menu/LinkedResourceMenu';

/** The menu closes before the sheet opens. */
const SHEET_DELAY_MS = 300;

/** Opens the activity of a linked item, and shows how many entries are unseen. */
export function useActivityAction({ owner, entry }: LinkedRow): LinkedResourceAction[] {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useTaskScreen();
  const { type, item } = entry;
  const unseen = useScreen((state) => state.unseenActivityCounts[`${type}:${item._id}`] ?? 0);

  // The activity of a task's checklist is part of the task's own activity.
  if (type === 'checklist' && owner !== 'project') return [];
  return [
    {
      key: 'activity',
      icon: 'time-outline',
      label: t(type === 'note' ? 'blankNote.actions.activity' : 'checklistDetail.actions.activity'),
      color: unseen > 0 ? colors.primary : colors.text,
      badge: unseen,
      onPress: () => {
        clearUnseen(screen, type, item._id);
        const sheet =
          type === 'note'
            ? { activitySheetTarget: { type, id: item._id } }
            : { checklistActivityId: item._id };
        after(SHEET_DELAY_MS, () => screen.set(sheet));
      },
    },
  ];
}
