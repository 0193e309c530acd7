import { useRouter } from 'expo-router';
import { useTranslation } from '@/i18n';
import { BOTTOM_BAR_PAGES, type BottomBarPageKey } from '@/shell/bottom-bar';
import type { BarEntry } from '@/shell/bottom-navigation';
import { useNotificationBadge, useReminderBadge } from '@/ui/badges';
import { hapticFeedback } from '@/ui/widgets';
import { badge, labelled } from './badge';

/** Returns the bar's button for another page, such as the calendar. */
export function usePageButtons(): (key: BottomBarPageKey) => BarEntry {
  const { t } = useTranslation();
  const router = useRouter();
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
        router.push(`/${key}`);
      },
    };
  };
}
