import { isOwnedByAnotherUser, ownerDisplayName } from '@/data/people/resource-owner';
import { canAssignResource, canDeleteResource, canEditResource } from '@/data/permissions';
import { isPinOf } from '@/data/preferences/resource-pins';
import type { Id, Project } from '@/data/records';
import { type LinkedPreview, orderedTaskPreviews, resourceScopeLabel } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import { type Scope, type Selection, useIsSelected, useIsSelecting } from '@/shell/card-list';
import { ProjectCard } from '@/ui/cards';
import { useWorkspace } from '@/ui/workspace';
import type { ProjectChanges } from './useProjectChanges';
import type { ProjectList } from './useProjectList';

type Props = {
  project: Project;
  scope: Scope;
  list: ProjectList;
  linked: ReadonlyMap<Id, LinkedPreview[]>;
  changes: ProjectChanges;
  selection: Selection;
  onPress: (project: Project) => void;
  onHold: (project: Project) => void;
  onShare: (project: Project) => void;
};

export function ListedProject(props: Props) {
  const { project, scope, list, linked, changes, selection, onPress, onHold, onShare } = props;
  const { t } = useTranslation();
  const { workspaces } = useWorkspace();
  const { users = [], currentUser, tasksByProject = {} } = list.data ?? {};
  const isSelecting = useIsSelecting(selection);
  const id = String(project._id);
  const owner = ownerDisplayName(project, users, t('projectNotesPage.contentOwner'));
  return (
    <ProjectCard
      project={project}
      mode={scope}
      users={users}
      previewTasks={orderedTaskPreviews(tasksByProject[id], t('projectNotesPage.untitledTask'))}
      linkedPreviews={linked.get(id)}
      workspaceLabel={resourceScopeLabel(project, workspaces)}
      assignedByLabel={isOwnedByAnotherUser(project, currentUser) ? owner : null}
      isPinned={scope === 'active' && isPinOf(list.pinnedId, id)}
      isSelected={useIsSelected(selection, id)}
      selectionMode={isSelecting}
      canEdit={!isSelecting && canEditResource(project)}
      canDelete={!isSelecting && canDeleteResource(project)}
      canAssign={!isSelecting && canAssignResource(project)}
      onAssign={() => onShare(project)}
      onPress={() => onPress(project)}
      onLongPress={() => onHold(project)}
      onTogglePin={() => list.togglePin(project)}
      onUnarchive={() => changes.unarchive(project)}
      onRestore={() => changes.restore(project)}
      onTrash={() => changes.trash(project)}
      onDeleteForever={() => changes.deleteForever(project)}
    />
  );
}
