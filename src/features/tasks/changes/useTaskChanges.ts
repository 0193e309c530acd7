import { useState } from 'react';
import { api } from '@/data/api';
import { statusOf } from '@/data/connection/failure';
import type { Id, Task } from '@/data/records';
import { currentSession } from '@/data/session';
import { withEntry } from '@/data/state';
import { reviewFieldsOf, SentBack, shownFields, updateSeenTask } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast, useFailureAlert } from '@/ui/feedback';
import { TASK_NEST_LIMIT } from '../rules/nesting';
import { taskRowKey } from '../rules/tree-rows';
import { type Change, patchProject, patchTask as patchTaskIn, putTask } from '../store/changes';
import type { SubtaskOpening } from '../store/create-openings';
import { type TaskScreenValue, useTaskScreen } from '../TaskScreenContext';

type TaskAnswer = Partial<Task> & { revisedItems?: unknown[] };

const NO_CHANGE: Change = (data) => data;

/** Applies what the server has decided about a task's review. */
export function applyServerTask({ data, screen }: TaskScreenValue, answer: TaskAnswer): void {
  if (!answer?._id) return;
  data.accept(patchTaskIn(answer._id, reviewFieldsOf(answer)));
  if (answer.revisedItems?.length) screen.set(({ refreshKey }) => ({ refreshKey: refreshKey + 1 }));
}

/** The ways in which the screen makes and changes tasks. */
export function useTaskChanges() {
  const context = useTaskScreen();
  const { data, screen, list, projectId } = context;
  const { t } = useTranslation();
  const alert = useAppAlert();
  const fail = useFailureAlert();
  const toast = useAppToast();
  // A title is saved as its field closes, which may be after the sign-out.
  const [session] = useState(currentSession);

  /** Resolves to whether the server or the queue has accepted the change. */
  async function patchTask(id: Id, fields: Partial<Task>): Promise<boolean> {
    const { project, index } = data.getView();
    const shown = shownFields(fields, project);
    const sending = data.change(
      patchTaskIn(id, shown),
      () => updateSeenTask(id, fields, index.get(id), session),
      (task) => patchTaskIn(id, reviewFieldsOf(task)),
    );
    return sending.then(
      ({ reviewState }) => {
        if (fields.status === 'done' && reviewState === 'pending')
          toast(t('taskReview.toast.submitted'), t('taskReview.submitHint'));
        return true;
      },
      (error) => {
        if (error instanceof SentBack) alert(t('taskReview.state.changes_requested'), error.message);
        else fail(t('tasksPage.errors.genericTitle'), error);
        void data.load();
        return false;
      },
    );
  }

  /** Scrolls to a new task: sorting may have put it far away from the row in which it was named. */
  function showCreated(task: Task) {
    const { openRow } = screen.get();
    // The next task is being named already: its row stays in view.
    if (openRow && !openRow.isBeingSaved) return;
    list.current?.scrollToKey(taskRowKey(String(task._id)), 'anywhere');
  }

  async function create(title: string, parentId: Id | null): Promise<Task> {
    const fields = { projectId, parentId, title, status: 'todo', priority: 'medium', assignees: [] };
    try {
      const task = await data.change(NO_CHANGE, () => api.createTask(fields), putTask);
      data.arrange();
      showCreated(task);
      void data.load();
      return task;
    } catch (error) {
      if (statusOf(error) === 403) void refreshRights();
      throw error;
    }
  }

  /** Loads the user's rights again after a refusal: the ones that the screen has are out of date. */
  async function refreshRights() {
    const project = await api.getProject(projectId, { optional: true }).catch(() => null);
    if (project) data.accept(patchProject(project));
  }

  return {
    patchTask,
    handleAdd: (title: string) => create(title, null),

    /** `target` is the row in which the title was typed: another may be open by now. */
    async handleAddSubtask(title: string, target: SubtaskOpening): Promise<Task | undefined> {
      if (target.depth >= TASK_NEST_LIMIT) {
        alert(
          t('tasksPage.subtaskLimit.title'),
          t('tasksPage.subtaskLimit.message', { count: TASK_NEST_LIMIT }),
        );
        return undefined;
      }
      const parentId = String(target.task._id);
      const task = await create(title, parentId);
      screen.set(({ expandedTaskIds }) => ({ expandedTaskIds: withEntry(expandedTaskIds, parentId) }));
      return task;
    },
  };
}
