import { usePathname } from 'expo-router';
import { useTranslation } from '@/i18n';
import { useWorkspace } from '@/ui/workspace';
import type { Counts } from './counts';
import type { SidebarMetrics } from './metrics';
import { SidebarRow } from './SidebarRow';
import type { SidebarNavigation } from './useSidebarNavigation';

type Props = { counts: Counts['workspaces']; metrics: SidebarMetrics; navigation: SidebarNavigation };

export function WorkspaceButtons({ counts, metrics, navigation }: Props) {
  const { t } = useTranslation();
  const path = usePathname();
  const { workspaces } = useWorkspace();
  return workspaces.map(({ _id, name, type }) => {
    const id = String(_id);
    const isPersonal = type === 'personal';
    const page = `/workspaces/${id}`;
    return (
      <SidebarRow
        key={id}
        marks="row"
        label={isPersonal ? t('sidebar.personal') : name}
        icon={
          isPersonal
            ? { normal: 'person-outline', active: 'person' }
            : { normal: 'layers-outline', active: 'layers' }
        }
        active={path === page || path.startsWith(`${page}/`)}
        count={counts[id] ?? (isPersonal ? counts.personal : undefined)}
        metrics={metrics}
        onPress={() => void navigation.openWorkspace(id)}
      />
    );
  });
}
