import { useRouter } from 'expo-router';
import { useState } from 'react';
import { api, type WorkspaceFilter } from '@/data/api';
import { createUnsent } from '@/data/unsent';
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { useFailureAlert } from '@/ui/feedback';
import { useUnsent } from '@/ui/hooks/useUnsent';
import { useWorkspace } from '@/ui/workspace';

/** Time for the first sheet to close before the next one opens. */
const BETWEEN_SHEETS = 300;
const SHORTEST_NAME = 2;

const unsentNames = createUnsent<string>('new-workspace');
const OWN = '';

const idOf = ({ workspaceId, id, _id }: WorkspaceFilter & { _id?: string }): string =>
  workspaceId || id || _id || '';

/** Opens the settings of a workspace, which can also be created first. */
export function useWorkspaceChoice() {
  const { t } = useTranslation();
  const router = useRouter();
  const tellFailure = useFailureAlert();
  const { refreshWorkspaces } = useWorkspace();
  const [isLoading, setIsLoading] = useState(false);
  const [sheet, setSheet] = useState<'choice' | 'creation' | null>(null);
  const [options, setOptions] = useState<WorkspaceFilter[]>([]);
  const { value: name, write: setName, forget, drop: dropName } = useUnsent(unsentNames, OWN, '');
  const [isCreating, setIsCreating] = useState(false);
  const close = () => setSheet(null);
  const openSettings = (id: string) => router.push(`/workspaces/${id}/settings`);
  const canCreate = name.trim().length >= SHORTEST_NAME && !isCreating;

  return {
    isLoading,
    sheet,
    options,
    name,
    setName(next: string) {
      if (!next) api.forgetTypedWorkspace();
      setName(next);
    },
    isCreating,
    canCreate,
    close,
    async openWorkspaceSettings() {
      setIsLoading(true);
      try {
        const filters = await api.getWorkspaceFilters();
        setOptions(filters.filter((filter) => filter.type !== 'all' && idOf(filter)));
        setSheet('choice');
      } catch (error) {
        tellFailure(t('profile.errors.workspaceLoadFailed'), error);
      }
      setIsLoading(false);
    },
    choose(option: WorkspaceFilter) {
      close();
      openSettings(idOf(option));
    },
    openCreation() {
      close();
      after(BETWEEN_SHEETS, () => setSheet('creation'));
    },
    openDeleted() {
      close();
      router.push('/profile/deleted-workspaces');
    },
    async createWorkspace() {
      if (!canCreate) return;
      setIsCreating(true);
      try {
        const workspace = await api.createWorkspace({ name: name.trim() });
        forget();
        await refreshWorkspaces();
        close();
        dropName();
        const id = workspace._id || workspace.id;
        if (id) openSettings(id);
      } catch (error) {
        tellFailure(t('profile.workspaceCreate.errorTitle'), error);
      }
      setIsCreating(false);
    },
  };
}

export type WorkspaceChoice = ReturnType<typeof useWorkspaceChoice>;
