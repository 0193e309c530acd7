/*
 * Builds the menu action that hands a linked note or checklist to the screen's reminder form.
 */
import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';
import type { LinkedResourceEntry } from '../rules/linked-entries';
import { useTaskActions } from '../TaskActionsContext';
import type { LinkedResourceAction } from './menu/LinkedResourceMenu';
import { shownName } from './rules/shown-name';

/** Opens the form for a reminder of a linked item. */
export function useReminderAction(entry: LinkedResourceEntry): LinkedResourceAction {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { remind } = useTaskActions();
  const { type, item } = entry;
  return {
    key: 'reminder',
    icon: 'alarm-outline',
    label: t('taskLinks.actions.reminder'),
    color: colors.primary,
    // The id goes out as a string, and the title is worked out only at the press, by the same
    // `shownName` rule for notes and checklists.
    onPress: () => remind({ type, id: String(item._id), title: shownName(entry, t) }),
  };
}
