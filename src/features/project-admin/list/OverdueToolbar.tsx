/*
 * Shows how many overdue entries are listed and offers to remind people about all of them with one
 * button. The entries arrive already filtered, so the button acts on those alone, and its label
 * gives their number while a filter is set.
 */
import type { ReviewEntry } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';
import { useOverdueReminder } from '../actions/useOverdueReminder';
import { useScreen } from '../ConsoleContext';
import { isFiltered } from '../rules/entries';
import { Toolbar, ToolbarButton } from './Toolbar';

export function OverdueToolbar({ entries }: { entries: readonly ReviewEntry[] }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { askToRemind } = useOverdueReminder();
  const filterActive = useScreen(({ filters }) => isFiltered(filters));
  const reminding = useScreen((state) => state.reminding);
  // This return has to stay below the hooks, because React needs them to run in the same order in
  // each render.
  if (entries.length === 0) return null;
  const count = entries.length;
  return (
    <Toolbar text={t('projectAdmin.remind.overdueCount', { count })}>
      <ToolbarButton
        label={filterActive ? t('projectAdmin.remind.filtered', { count }) : t('projectAdmin.remind.all')}
        icon="notifications-outline"
        color={colors.danger}
        busy={reminding}
        disabled={reminding}
        onPress={() => askToRemind(entries)}
      />
    </Toolbar>
  );
}
