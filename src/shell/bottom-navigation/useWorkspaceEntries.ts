/*
 * Turns the workspace filters into entries with a key, label and icon, and tells which one is
 * selected. Entries and selection are matched by `filterIdentity`, not by object.
 */
import { useEffect } from 'react';
import type { WorkspaceFilter } from '@/data/api';
import { filterIdentity } from '@/data/workspaces/filters';
import { useTranslation } from '@/i18n';
import type { IconName } from '@/ui/icons';
import { useWorkspace } from '@/ui/workspace';

export type WorkspaceEntry = { key: string; label: string; icon: IconName; filter: WorkspaceFilter };

const ICONS = { all: 'grid-outline', personal: 'person-outline', company: 'layers-outline' } as const;

/** The workspaces that the bar offers, and which one is selected. */
export function useWorkspaceEntries(hidePersonalFilter: boolean) {
  const { t } = useTranslation();
  const { workspaceFilters, selectedFilter, selectFilter } = useWorkspace();
  // The choice applies even if it can't be stored.
  const select = (filter: WorkspaceFilter) => void selectFilter(filter).catch(() => undefined);

  const all = workspaceFilters.find(({ type }) => type === 'all');
  // A selected personal filter that is hidden would leave the bar without an active tab, so the
  // effect below switches to "all". If there is no such filter, the selection stays.
  const mustLeavePersonal = hidePersonalFilter && selectedFilter.type === 'personal';
  useEffect(() => {
    if (mustLeavePersonal && all) void selectFilter(all).catch(() => undefined);
  }, [mustLeavePersonal, all, selectFilter]);

  // Only a company brings its own label; the other two types are translated.
  const labelOf = ({ type, label }: WorkspaceFilter) =>
    type === 'company'
      ? label
      : t(type === 'all' ? 'workspaceProjects.nav.all' : 'workspaceProjects.nav.personal');
  const entries: WorkspaceEntry[] = workspaceFilters
    .filter(({ type }) => !(hidePersonalFilter && type === 'personal'))
    .map((filter) => ({
      key: filterIdentity(filter),
      label: labelOf(filter),
      icon: ICONS[filter.type],
      filter,
    }));
  const selectedKey = filterIdentity(selectedFilter);
  // Stays undefined for "all", and also while a hidden personal filter is still selected, so
  // callers need a label to fall back on.
  const selected = selectedFilter.type === 'all' ? undefined : entries.find(({ key }) => key === selectedKey);
  return { entries, selectedKey, selectedType: selectedFilter.type, selectedLabel: selected?.label, select };
}
