/*
 * Takes a chosen item from the press to the server. `choose` gets a question from `questionFor`;
 * without one it calls `link` at once, otherwise the alert's confirm button does. `linkingId` is
 * the id under way or null, and the caller has to block its rows while it is set.
 */
import { useState } from 'react';
import { api } from '@/data/api';
import { resetAppDataCache } from '@/data/app-data';
import type { Id, Task } from '@/data/records';
import { clearResourceCaches } from '@/data/resource-caches';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast, useFailureAlert } from '@/ui/feedback';
import type { LinkedType } from '../rules/linked-entries';
import { type Candidate, isInWorkspace, nameOf } from './rules/candidates';

type Options = {
  task: Task;
  projectId: Id;
  workspaceId: Id;
  onLinked: () => void;
  onClose: () => void;
};

/** Moves one item to the task. Asks first if it belongs to another task or workspace. */
export function useLinking({ task, projectId, workspaceId, onLinked, onClose }: Options) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const fail = useFailureAlert();
  const showToast = useAppToast();
  const [linkingId, setLinkingId] = useState<Id | null>(null);

  async function link(type: LinkedType, item: Candidate) {
    setLinkingId(item._id);
    try {
      await api.transferResource(type, item._id, {
        targetWorkspaceId: workspaceId,
        targetProjectId: projectId,
        targetTaskId: task._id,
      });
      // The caches are cleared before the callbacks, so that a reload in `onLinked` does not get
      // data from before the move.
      resetAppDataCache();
      clearResourceCaches();
      showToast(t('taskLinks.picker.linked'), task.title);
      onLinked();
      onClose();
    } catch (error) {
      fail(t('taskLinks.picker.failedTitle'), error, t('taskLinks.picker.failedMessage'));
    }
    // Reached after a failure too, since the catch ends there. Without it the rows would stay
    // locked in a picker that is still open.
    setLinkingId(null);
  }

  function questionFor(item: Candidate): string | null {
    const title = nameOf(item);
    // Tested before the task: an item on another task in another workspace gets only the question
    // about the workspace.
    if (!isInWorkspace(item, workspaceId)) {
      const workspace = item.workspaceName ?? '';
      return t('taskLinks.picker.moveWorkspaceMessage', { title, workspace });
    }
    // Null means that no question is needed: the item is in this workspace and on no task, even if
    // it belongs to another project.
    return item.taskId ? t('taskLinks.picker.moveTaskMessage', { title, task: item.taskTitle ?? '' }) : null;
  }

  function choose(type: LinkedType, item: Candidate) {
    const question = questionFor(item);
    if (!question) return link(type, item);
    showAlert(t('taskLinks.picker.confirmTitle'), question, [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('taskLinks.picker.confirmAction'), onPress: () => link(type, item) },
    ]);
  }

  return { linkingId, choose };
}
