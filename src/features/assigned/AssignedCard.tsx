import type { AssignedItem } from '@/data/api';
import type { AppData } from '@/data/app-data';
import { type LinkedPreview, orderedTaskPreviews, resourceScopeLabel } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import { ResourceCard } from '@/ui/cards';
import { useWorkspace } from '@/ui/workspace';
import { factsOf } from './rules/item';
import { type DirectoryEntry, ownerLabel } from './rules/owner';

type Props = {
  item: AssignedItem;
  data: AppData | null;
  linked: ReadonlyMap<string, LinkedPreview[]>;
  people: readonly DirectoryEntry[];
  token: string | null;
  onPress: () => void;
  onAssign: () => void;
  onDelete: () => void;
};

export function AssignedCard({ item, data, linked, people, token, onPress, onAssign, onDelete }: Props) {
  const { t } = useTranslation();
  const { workspaces } = useWorkspace();
  const { projectName, workspaceId, workspaceName } = factsOf(item);
  const isProject = item.type === 'project';
  const scopeLabel =
    resourceScopeLabel(item, workspaces) ??
    (workspaceName || t(`assignedPage.scopes.${workspaceId ? 'workspace' : 'personal'}`));
  const tasks = isProject ? data?.tasksByProject[item._id] : undefined;
  return (
    <ResourceCard
      item={item}
      type={item.type}
      ownerName={ownerLabel(item, people)}
      projectName={projectName}
      scopeLabel={scopeLabel}
      previewTasks={orderedTaskPreviews(tasks, t('projectNotesPage.untitledTask'))}
      linkedPreviews={isProject ? linked.get(item._id) : undefined}
      users={people}
      token={token}
      onPress={onPress}
      onAssign={onAssign}
      onDelete={onDelete}
    />
  );
}
