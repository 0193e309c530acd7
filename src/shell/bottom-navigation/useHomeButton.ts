/*
 * Describes the home button as a bar entry, or gives null on one path so that the bar leaves it
 * out.
 */
import { usePathname } from 'expo-router';
import { useTranslation } from '@/i18n';
import { useOpenStartPage } from '../start-page/useOpenStartPage';
import { useStartPage } from '../start-page/useStartPage';
import type { BarEntry } from './BarButton';

/** The button that opens the user's start page. The page "/projects" has none. */
export function useHomeButton(): BarEntry | null {
  const { t } = useTranslation();
  const path = usePathname();
  const { page } = useStartPage();
  const openStartPage = useOpenStartPage();
  // Must stay below the hooks: they have to run in the same order on each render, whatever the
  // path is.
  if (path === '/projects') return null;
  return {
    key: '__home',
    icon: 'home-outline',
    active: false,
    accessibilityLabel: t('sidebar.home'),
    onPress: () => void openStartPage(page),
  };
}
