/*
 * Calls its hooks once and returns a plain function, so the bar can build buttons in a loop over
 * however many keys the user has chosen. Each button takes its icon and label from
 * BOTTOM_BAR_PAGES.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from '@/i18n';
import { BOTTOM_BAR_PAGES, type BottomBarPageKey } from '@/shell/bottom-bar';
import type { BarEntry } from '@/shell/bottom-navigation';
import { useSelectAllWorkspaces } from '@/shell/useSelectAllWorkspaces';
import { useNotificationBadge, useReminderBadge } from '@/ui/badges';
import { hapticFeedback } from '@/ui/widgets';
import { badge, labelled } from './badge';

/** Returns the bar's button for another page, such as the calendar. The page then shows all workspaces. */
export function usePageButtons(): (key: BottomBarPageKey) => BarEntry {
  const { t } = useTranslation();
  const router = useRouter();
  const selectAllWorkspaces = useSelectAllWorkspaces();
  // Other pages have no entry, so their lookup gives undefined: no badge, and a label without a
  // number.
  const counts: Partial<Record<BottomBarPageKey, number>> = {
    notifications: useNotificationBadge(),
    reminders: useReminderBadge(),
  };
  return (key) => {
    const { icon, labelKey } = BOTTOM_BAR_PAGES[key];
    return {
      key,
      icon,
      active: false,
      badgeCount: badge(counts[key]),
      accessibilityLabel: labelled(t(labelKey), counts[key]),
      onPress: () => {
        hapticFeedback.selection();
        // Navigation waits for the selection, so that the page doesn't open under the previous
        // workspace. The key doubles as the path: 'reminders' leads to '/reminders'.
        void selectAllWorkspaces().then(() => router.push(`/${key}`));
      },
    };
  };
}
