/*
 * Derives the bar's workspace button and the rows of its menu from the user's workspace filters.
 * With several entries a press opens the menu, and otherwise it goes straight to the current
 * entry. Both ways end in `choose`, which selects the filter, switches the hub to its 'active'
 * view and opens the workspace's page, in that order.
 */
import { useRouter } from 'expo-router';
import type { WorkspaceFilter } from '@/data/api';
import { filterIdentity } from '@/data/workspaces/filters';
import { useTranslation } from '@/i18n';
import type { BarEntry } from '@/shell/bottom-navigation';
import type { IconName } from '@/ui/icons';
import { hapticFeedback } from '@/ui/widgets';
import { useWorkspace } from '@/ui/workspace';
import type { HubView } from '../rules/views';
import { badge } from './badge';
import { countOf, currentEntry, workspaceEntries } from './workspace-entries';

const iconOf = ({ type }: WorkspaceFilter): IconName =>
  type === 'personal' ? 'person-outline' : 'layers-outline';

type Input = {
  viewMode: HubView;
  workspaceCounts: Readonly<Record<string, number>>;
  onViewModeChange: (view: HubView) => void;
  /**
   * The result isn't used, so the opener may finish later.
   */
  openWorkspaceMenu: () => unknown;
};

/** The button that opens a workspace's page, through a menu if there are several workspaces. */
export function useWorkspaceButton({
  viewMode,
  workspaceCounts,
  onViewModeChange,
  openWorkspaceMenu,
}: Input) {
  const { t } = useTranslation();
  const router = useRouter();
  const { workspaceFilters, selectedFilter, selectFilter } = useWorkspace();
  const entries = workspaceEntries(workspaceFilters);
  // There may be no current entry. The button is then disabled and falls back to a general icon
  // and label.
  const current = currentEntry(entries, selectedFilter);
  // The personal workspace is named by a translation, the others by their own label.
  const labelOf = ({ type, label }: WorkspaceFilter) =>
    type === 'personal' ? t('workspaceProjects.nav.personal') : label;

  // Waits for the filter before it changes the view and the page, so that neither starts from the
  // previous workspace.
  const choose = async (entry: WorkspaceFilter) => {
    hapticFeedback.selection();
    // The choice counts even if it can't be stored on the device.
    await selectFilter(entry).catch(() => undefined);
    onViewModeChange('active');
    router.push({ pathname: '/workspaces/[id]', params: { id: filterIdentity(entry) } });
  };

  // The view alone isn't enough: without a current entry the button isn't marked as active.
  const isActive = viewMode === 'active' && !!current;
  // Stays undefined without a current entry, and `badge` hides that just as it hides a 0.
  const count = current && countOf(current, workspaceCounts);
  const button: BarEntry = {
    key: 'workspace',
    icon: current ? iconOf(current) : 'layers-outline',
    active: isActive,
    disabled: !current,
    badgeCount: badge(count),
    accessibilityLabel: current
      ? `${labelOf(current)} workspace`
      : t('workspaceProjects.accessibility.workspaceNotFound'),
    accessibilityHint: entries.length > 1 ? t('workspaceProjects.accessibility.workspaceHint') : undefined,
    // With two or more entries the menu opens, even if one of them is current. With fewer, the
    // current entry is opened directly, and without one nothing follows.
    onPress: () => {
      hapticFeedback.light();
      if (entries.length > 1) void openWorkspaceMenu();
      else if (current) void choose(current);
    },
  };
  // The selected row is found by identity rather than by comparing objects, so an equal filter
  // held in another object still gets its tick.
  const rows = entries.map((entry) => ({
    key: filterIdentity(entry),
    label: labelOf(entry),
    icon: iconOf(entry),
    look: entry.type === 'personal' ? 0 : 1,
    selected: filterIdentity(entry) === filterIdentity(selectedFilter),
    onPress: () => void choose(entry),
  }));
  return { button, rows };
}
