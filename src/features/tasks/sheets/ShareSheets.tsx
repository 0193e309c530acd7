import { api } from '@/data/api';
import { referenceId } from '@/data/identity';
import { peopleOnSome } from '@/data/people/bulk-people';
import { assignToAll } from '@/data/people/shares';
import { canAssignResource } from '@/data/permissions';
import type { Id } from '@/data/records';
import { type Changes, ResourceShareModal } from '@/features/sharing';
import { useTranslation } from '@/i18n';
import { useAppAlert, useFailureAlert, userErrorMessage } from '@/ui/feedback';
import { useWorkspaceType } from '@/ui/workspace';
import { loadLinkedShare } from '../linked/useShareAction';
import { mayAssignTask } from '../rules/rights';
import { assignTask } from '../selection/assign';
import { selectedTasks } from '../selection/rules/selected';
import { useProject, useScreen, useTaskScreen } from '../TaskScreenContext';

/** The share sheets of the project, of a task, of the selected tasks, and of a linked item. */
export function ShareSheets() {
  const isProjectOpen = useScreen((state) => state.projectShareOpen);
  const task = useScreen((state) => state.assigneeSheetTask);
  const isBulkOpen = useScreen((state) => state.bulkAssignOpen);
  const linked = useScreen((state) => state.linkedShareTarget);
  return (
    <>
      {isProjectOpen && <ProjectShareSheet />}
      {task && <TaskShareSheet id={task._id} />}
      {isBulkOpen && <SelectedTasksSheet />}
      {linked && <LinkedShareSheet />}
    </>
  );
}

/** The project, its workspace and the people whom the share sheets offer. */
function usePlace() {
  const project = useProject((view) => view.project);
  const workspaceId = referenceId(project?.workspaceId);
  const workspaceType = useWorkspaceType(project);
  const users = useScreen(({ directoryUsers }) => directoryUsers);
  return { project, place: { visible: true, workspaceId, workspaceType, users } };
}

function ProjectShareSheet() {
  const { t } = useTranslation();
  const { data, screen, projectId } = useTaskScreen();
  const showAlert = useAppAlert();
  const { project, place } = usePlace();
  const saveProjectAssignees = async (assignees: Id[]) => {
    try {
      await api.updateProject(projectId, { assignees });
      return true;
    } catch (error) {
      showAlert(t('projectNotesPage.assignProject'), userErrorMessage(error, t('tasksPage.errors.tryAgain')));
      return false;
    }
  };
  return (
    <ResourceShareModal
      {...place}
      resourceType="project"
      resourceId={projectId}
      effectivePermissions={project?.effectivePermissions}
      selected={project?.assignees}
      onSave={canAssignResource(project) ? saveProjectAssignees : undefined}
      onChanged={() => void data.load()}
      onClose={() => screen.set({ projectShareOpen: false })}
    />
  );
}

function TaskShareSheet({ id }: { id: Id }) {
  const { t } = useTranslation();
  const { data, screen, projectId } = useTaskScreen();
  const fail = useFailureAlert();
  const { project, place } = usePlace();
  const opened = useScreen((state) => state.assigneeSheetTask);
  const task = useProject(({ index }) => index.get(id)) ?? opened;
  if (!task) return null;
  const mayAssign = mayAssignTask(task, project);
  const saveAssignees = async (assignees: Id[], { removedInheritedIds }: { removedInheritedIds: Id[] }) => {
    if (!mayAssign) return false;
    try {
      const directory = place.users;
      await assignTask(id, assignees, { projectId, removedIds: removedInheritedIds, directory });
      return true;
    } catch (error) {
      fail(t('tasksPage.errors.genericTitle'), error, t('tasksPage.errors.assignmentsNotSaved'));
      return false;
    }
  };
  return (
    <ResourceShareModal
      {...place}
      resourceType="task"
      resourceId={id}
      effectivePermissions={task.effectivePermissions}
      selected={task.assignees}
      inherited={project?.assignees}
      canEdit={mayAssign}
      allowInheritedRemoval
      onSave={saveAssignees}
      onChanged={() => void data.load()}
      onClose={() => screen.set({ assigneeSheetTask: null })}
    />
  );
}

/** Assigns people to the selected tasks. */
function SelectedTasksSheet() {
  const { t } = useTranslation();
  const { data, screen } = useTaskScreen();
  const fail = useFailureAlert();
  const { project, place } = usePlace();
  const index = useProject((view) => view.index);
  const ids = useScreen((state) => state.selectedTaskIds);
  const tasks = selectedTasks(index, ids);
  const mayAssign = tasks.length > 0 && tasks.every((task) => mayAssignTask(task, project));
  const saveBulkAssignees = async (_: Id[], changes: Changes) => {
    if (!mayAssign) return false;
    try {
      await assignToAll(
        tasks.map((task) => ({ ...task, resourceType: 'task' })),
        changes,
      );
      screen.set({ bulkAssignOpen: false, selectedTaskIds: new Set() });
      await data.load();
      return true;
    } catch (error) {
      fail(t('tasksPage.errors.bulkAssignTitle'), error, t('tasksPage.errors.assignmentsNotSaved'));
      // A colleague may have deleted some of the tasks: they would fail each time.
      void data.load();
      return false;
    }
  };
  return (
    <ResourceShareModal
      visible
      users={place.users}
      selected={tasks.flatMap(({ assignees }) => assignees ?? [])}
      onSome={peopleOnSome(tasks)}
      inherited={project?.assignees}
      canEdit={mayAssign}
      onSave={saveBulkAssignees}
      onClose={() => screen.set({ bulkAssignOpen: false })}
    />
  );
}

function LinkedShareSheet() {
  const { data, screen } = useTaskScreen();
  const { place } = usePlace();
  const target = useScreen((state) => state.linkedShareTarget);
  if (!target) return null;
  const { type, record } = target;
  /** Reloads the item for the open sheet, and the project: the item may have been moved away from it. */
  const refresh = async () => {
    void data.load();
    const fresh = await loadLinkedShare(type, record._id).catch(() => null);
    const isStillOpen = screen.get().linkedShareTarget?.record._id === record._id;
    if (fresh?.record && isStillOpen) screen.set({ linkedShareTarget: fresh });
  };
  return (
    <ResourceShareModal
      {...place}
      resourceType={type}
      resourceId={record._id}
      workspaceId={referenceId(record.workspaceId) || place.workspaceId}
      workspaceType={record.workspaceType ?? place.workspaceType}
      effectivePermissions={record.effectivePermissions}
      selected={target.type === 'note' ? target.record.sharedWith : target.record.assignees}
      onChanged={() => void refresh()}
      onClose={() => screen.set({ linkedShareTarget: null })}
    />
  );
}
