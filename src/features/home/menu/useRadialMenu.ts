import { type Href, useRouter } from 'expo-router';
import { useState } from 'react';
import type { WorkspaceFilter } from '@/data/api';
import { useReminder } from '@/features/reminders';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import { BOTTOM_BAR_SCREENS, useBottomBarItems } from '@/shell/bottom-bar';
import { useIsSuperAdmin } from '@/shell/useIsSuperAdmin';
import { useBackCloses } from '@/ui/hooks/useBackCloses';
import { hapticFeedback } from '@/ui/widgets';
import { useWorkspace } from '@/ui/workspace';
import {
  type AddKey,
  addEntries,
  type MenuStage,
  type RadialMenuEntry,
  radialEntries,
  workspaceEntries,
} from './entries';

type Options = {
  openPath: (path: Href) => void;
  onNewTask: () => void;
  onNewItem: (type: 'note' | 'checklist') => void;
};

/** What the menu holds, how far it is open, and where its entries lead. */
export function useRadialMenu({ openPath, onNewTask, onNewItem }: Options) {
  const { t } = useTranslation();
  const router = useRouter();
  const { workspaceFilters, selectFilter } = useWorkspace();
  const { openReminder } = useReminder();
  const { items } = useBottomBarItems(BOTTOM_BAR_SCREENS.HOME);
  const isSuperAdmin = useIsSuperAdmin();
  const [isOpen, setIsOpen] = useState(false);
  const [stage, setStage] = useState<MenuStage>('main');

  const workspaces = workspaceEntries(workspaceFilters, t);

  function close() {
    setIsOpen(false);
    setStage('main');
  }
  const stepBack = () => (stage === 'main' ? close() : setStage('main'));
  useBackCloses(isOpen, stepBack);

  const openProjects = (params: Record<string, string>) =>
    openPath({ pathname: '/projects', params: { ...params, at: String(now()) } });

  async function openWorkspaceEntry(filter: WorkspaceFilter | undefined): Promise<void> {
    close();
    if (!filter) return;
    // The choice applies even if it can't be stored.
    await selectFilter(filter).catch(() => undefined);
    router.push({
      pathname: '/workspaces/[id]',
      params: { id: String(filter.workspaceId || filter.id) },
    });
  }

  return {
    isOpen,
    stage,
    entries: radialEntries(items),
    additions: addEntries(isSuperAdmin, t),
    workspaces,
    close,
    openWorkspaceEntry: (filter: WorkspaceFilter) => void openWorkspaceEntry(filter),

    pressMenuButton(): void {
      hapticFeedback.light();
      if (isOpen) stepBack();
      else setIsOpen(true);
    },

    pressRadialItem({ key, stage: own }: RadialMenuEntry): void {
      hapticFeedback.selection();
      const hasColumn = own && (own !== 'workspace' || workspaces.length > 1);
      if (hasColumn) {
        setStage(stage === own ? 'main' : own);
        return;
      }
      close();
      if (key === 'workspace') void openWorkspaceEntry(workspaces[0]?.filter);
      else if (key === 'all') openProjects({ view: 'all' });
      else if (key === 'search') openProjects({ search: '1' });
      else if (key !== 'add') openPath(`/${key}`);
    },

    selectAddEntry(key: AddKey): void {
      hapticFeedback.selection();
      close();
      if (key === 'task') onNewTask();
      else if (key === 'reminder') openReminder();
      else onNewItem(key);
    },
  };
}

export type RadialMenuState = ReturnType<typeof useRadialMenu>;
