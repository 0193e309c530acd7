import { usePathname } from 'expo-router';
import { useTranslation } from '@/i18n';
import { AllNotesIcon } from '@/ui/brand';
import { START_PAGES } from '../start-page/start-page-store';
import { useStartPage } from '../start-page/useStartPage';
import type { SidebarMetrics } from './metrics';
import { SidebarRow } from './SidebarRow';
import type { SidebarNavigation } from './useSidebarNavigation';

type Props = { count: number | undefined; metrics: SidebarMetrics; navigation: SidebarNavigation };

const HOUSE = { normal: 'home-outline', active: 'home' } as const;
const TODAY = { normal: 'today-outline', active: 'today' } as const;

/** The rows for the dashboard and the view of everything. The user's start page is first, labelled "Home". */
export function StartButtons({ count, metrics, navigation }: Props) {
  const { t } = useTranslation();
  const path = usePathname();
  const startsWithAll = useStartPage().page === START_PAGES.ALL_NOTES;
  const isAllShown = path === '/projects';

  const dashboard = (
    <SidebarRow
      key="dashboard"
      marks="row"
      label={t(startsWithAll ? 'sidebar.today' : 'sidebar.home')}
      icon={startsWithAll ? TODAY : HOUSE}
      active={path === '/home'}
      metrics={metrics}
      onPress={() => void navigation.navigate('/home')}
    />
  );
  const everything = (
    <SidebarRow
      key="everything"
      marks="row"
      label={t(startsWithAll ? 'sidebar.home' : 'sidebar.general')}
      icon={startsWithAll ? HOUSE : (look) => <AllNotesIcon {...look} active={isAllShown} />}
      active={isAllShown}
      count={count}
      metrics={metrics}
      onPress={() => void navigation.openGeneralView()}
    />
  );
  return startsWithAll ? [everything, dashboard] : [dashboard, everything];
}
