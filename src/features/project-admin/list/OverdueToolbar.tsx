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
  const hasFilter = useScreen(({ filters }) => isFiltered(filters));
  const isReminding = useScreen((state) => state.isReminding);
  if (entries.length === 0) return null;
  const count = entries.length;
  return (
    <Toolbar text={t('projectAdmin.remind.overdueCount', { count })}>
      <ToolbarButton
        label={hasFilter ? t('projectAdmin.remind.filtered', { count }) : t('projectAdmin.remind.all')}
        icon="notifications-outline"
        color={colors.danger}
        busy={isReminding}
        disabled={isReminding}
        onPress={() => askToRemind(entries)}
      />
    </Toolbar>
  );
}
