import { useState } from 'react';
import { api, type ReviewAction } from '@/data/api';
import { patiently } from '@/data/connection/patiently';
import { useTranslation } from '@/i18n';
import { wait } from '@/platform/clock';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { hapticFeedback } from '@/ui/widgets';
import type { RevisionItemRef } from '../change-request/revision-items';
import type { ReviewedWork } from './offered';

const TOASTS = {
  submit: 'taskReview.toast.submitted',
  approve: 'taskReview.toast.approved',
  request_changes: 'taskReview.toast.changesRequested',
} as const;

const NOTICED_MS = 800;

type Options = {
  work: ReviewedWork;
  onReview?: (action: ReviewAction, note: string) => Promise<unknown>;
  readWork?: () => Promise<ReviewedWork | null>;
  onUpdated: (work: unknown) => void;
  /** Closes the sheet for good. */
  onDone: () => void;
};

/** Sends the action chosen in the sheet. A success closes the sheet, a failure leaves it open. */
export function useReview({ work, onReview, readWork, onUpdated, onDone }: Options) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();
  const [running, setRunning] = useState<ReviewAction | null>(null);
  const reviews = work.reviewHistory?.length;
  // As it was when the sheet opened: a change request whose answer was lost may have raised the count, and
  // `sendOnce` recognises the retry only by the old one.
  const [reviewsAtFirst] = useState(reviews);

  /** Whether the work was sent back, or taken back, since it was shown here. The sheet then shows that. */
  async function isOutdated(): Promise<boolean> {
    const now = await patiently<ReviewedWork | null>(readWork ?? (() => api.getTask(String(work._id))));
    const wasSentBack = (now?.revisionCount ?? 0) > (work.revisionCount ?? 0);
    const wasTakenBack = work.reviewState === 'pending' && !!now && !now.reviewState;
    if (!wasSentBack && !wasTakenBack) return false;
    onUpdated(now);
    return true;
  }

  async function send(action: ReviewAction, note: string, items: readonly RevisionItemRef[]) {
    if (action === 'approve' && (await isOutdated())) {
      hapticFeedback.warning();
      // A second tap still means the work as it was shown before.
      return wait(NOTICED_MS);
    }
    const revision = action === 'request_changes' ? reviewsAtFirst : reviews;
    const answer = await (onReview?.(action, note) ??
      api.reviewTask(String(work._id), { action, note, items, revision }));
    hapticFeedback.success();
    toast(t(TOASTS[action]));
    onUpdated(answer);
    onDone();
  }

  async function run(action: ReviewAction, text = '', chosen: readonly RevisionItemRef[] = []) {
    const note = text.trim();
    const isChangeRequest = action === 'request_changes';
    if (isChangeRequest && !note) {
      alert(t('taskReview.title'), t('taskReview.noteRequired'));
      return;
    }
    setRunning(action);
    try {
      await send(action, note, isChangeRequest ? chosen : []);
    } catch (error) {
      hapticFeedback.warning();
      alert(t('taskReview.title'), error);
    }
    setRunning(null);
  }

  return { run, running };
}
