/*
 * Holds the choice of a target and carries out the move, for one resource or for a selection.
 * Target and status live in the share context's form, and the move runs through `actions.alone`,
 * so it can't overlap another action of the sheet. A move that went through, even partly, ends in
 * `finish`; one that failed as a whole leaves the sheet open with a status to show.
 */
import { api, type BulkError } from '@/data/api';
import { resetAppDataCache } from '@/data/app-data';
import type { ResourceType } from '@/data/records';
import { clearResourceCaches } from '@/data/resource-caches';
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { explainTakenPlace } from '@/shell/card-list';
import { useAppAlert, useAppToast, userErrorMessage } from '@/ui/feedback';
import { useShare } from '../ShareContext';
import { type TransferTarget, targetFields, transferOperations } from './targets';

/**
 * In milliseconds, so 20 seconds. It applies to the move of a single resource, not to a selection.
 */
const TIME_LIMIT = 20_000;

/** The chosen place, and the move to it. */
export function useTransfer() {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const showToast = useAppToast();
  const { props, setup, actions, transferForm } = useShare();
  const { target, setTarget, status, setStatus } = transferForm;

  /** Closes the sheet first, so that the message shows over the list. */
  function finish(tell: () => void) {
    // The caches are cleared before `onChanged` runs, so that whatever it reads isn't answered
    // from data that predates the move.
    resetAppDataCache();
    clearResourceCaches();
    props.onClose?.();
    tell();
    (props.onChanged ?? props.permissionConfig?.onChanged)?.();
  }

  async function performTransfer(to: TransferTarget): Promise<boolean> {
    const request = new AbortController();
    // Set just before the abort, so that the catch block can tell the time limit from any other
    // failure.
    let isLate = false;
    const stopWaiting = after(TIME_LIMIT, () => {
      isLate = true;
      request.abort();
    });
    try {
      await api.transferResource(
        setup.type as ResourceType,
        setup.id ?? '',
        targetFields(to),
        request.signal,
      );
    } catch (error) {
      const taken = explainTakenPlace(error, setup.type, t);
      if (taken) showAlert(taken.title, taken.message);
      // A taken place has already been explained by the alert, so no status is left. Otherwise the
      // status says whether the time ran out.
      setStatus(taken ? null : isLate ? 'timeout' : 'failed');
      return false;
    } finally {
      // Runs on success and failure alike, so the timer can't fire after the request has ended.
      stopWaiting();
    }
    finish(() => showToast(t('resourceShare.success.moved'), movedTo(to)));
    return true;
  }

  // Tests the most specific part first, because a target with a task also has a project and a
  // workspace.
  function movedTo({ workspace, project, task }: TransferTarget): string {
    if (task)
      return t('resourceShare.success.movedToTaskMessage', { project: project?.name, task: task.title });
    if (project) return t('resourceShare.success.movedToProjectMessage', { project: project.name });
    const name = workspace.name || t('resourceShare.transfer.targetWorkspace');
    return t('resourceShare.success.movedMessage', { workspace: name });
  }

  async function performBulkTransfer(to: TransferTarget): Promise<boolean> {
    const total = setup.bulk.length;
    try {
      await api.bulkResources(transferOperations(setup.bulk, to));
    } catch (error) {
      const { results = [] } = error as Partial<BulkError>;
      // Without results for the single items nothing is known to have moved, so the whole call
      // counts as failed and the sheet stays open.
      if (results.length === 0) {
        setStatus('failed');
        return false;
      }
      // With 5 items selected and 2 results that aren't ok, the message gets failed 2 and total 5.
      // The reason comes from the first failed item if its place was taken, otherwise from the
      // error itself.
      const failed = results.filter((result) => result.ok !== true);
      const taken = explainTakenPlace(failed[0], failed[0]?.resourceType, t);
      const text = t('resourceShare.transfer.bulkPartialMessage', {
        failed: failed.length,
        total,
        reason: taken?.message ?? userErrorMessage(error),
      });
      finish(() => showAlert(t('resourceShare.transfer.bulkPartialTitle'), text));
      // Part of the selection has moved and the sheet is closed, so this counts as done.
      return true;
    }
    const text = t('resourceShare.success.movedBulkMessage', { count: total });
    finish(() => showToast(t('resourceShare.success.moved'), text));
    return true;
  }

  const selectTransferTarget = (next: TransferTarget | null) => {
    // Asks the running state directly, since `isBusy` is only as fresh as the last render. The
    // target can't change during a move.
    if (actions.isBusyNow()) return;
    setTarget(next);
    // An earlier failure or timeout belonged to the previous target.
    setStatus(null);
  };

  return {
    target,
    status,
    isBusy: actions.busy !== null,
    selectTransferTarget,
    move() {
      if (!target || !setup.canTransfer) return;
      // `alone` skips the work if another action is running, so the status is set inside it and
      // doesn't show a move that never began.
      void actions.alone('transfer', () => {
        setStatus('moving');
        return setup.bulk.length > 0 ? performBulkTransfer(target) : performTransfer(target);
      });
    },
  };
}

export type Transfer = ReturnType<typeof useTransfer>;
