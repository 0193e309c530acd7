/*
 * Lets the user move a task or checklist item through its review, and shows its state and history.
 * `offeredReview` turns the work and the user's rights into the possible steps. Approval runs at
 * once, while the other steps first swap the buttons for a composer whose draft is stored by
 * record. Each action goes through `run` from `useReview`, which gets the callbacks for fresh data
 * and for the end of the sheet's job.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import type { ReviewAction } from '@/data/api';
import type { ChecklistItem, Task } from '@/data/records';
import { createUnsent } from '@/data/unsent';
import { useTranslation } from '@/i18n';
import { useUnsent } from '@/ui/hooks/useUnsent';
import { RecordSheet } from '@/ui/record-sheet';
import { fonts, useAppTheme } from '@/ui/theme';
import { offeredReview, type ReviewedWork, type ReviewRights } from './approval/offered';
import { ReviewActions } from './approval/ReviewActions';
import { ReviewComposer, type ReviewDraft } from './approval/ReviewComposer';
import { ReviewFacts } from './approval/ReviewFacts';
import { ReviewHistory } from './approval/ReviewHistory';
import { useReview } from './approval/useReview';

export type TaskReviewModalProps = ReviewRights & {
  visible: boolean;
  task?: Task | ChecklistItem | null;
  onClose: () => void;
  /** Gets the work as the server has it: after each action that succeeded, and if it has moved on meanwhile. */
  onUpdated: (work: unknown) => void;
  /** Sends the action in place of the sheet's own request, which is for tasks. */
  onReview?: (action: ReviewAction, note: string) => Promise<unknown>;
  /** Reads the work again, likewise. */
  readWork?: () => Promise<ReviewedWork | null>;
};

/** The sheet on which work is submitted, approved or sent back. Mount a new one for each record. */
export function TaskReviewModal({ task, ...props }: TaskReviewModalProps) {
  // The hooks of `ReviewSheet` need a record, so it is mounted only with one. When `task` becomes
  // null, it unmounts and forgets which step was being written.
  return task ? <ReviewSheet work={task} {...props} /> : null;
}

/**
 * Kept outside the component, so that each render passes the same empty object.
 */
const NOTHING_WRITTEN: ReviewDraft = { note: '', items: [] };

/** Drafts that were neither sent nor discarded, by record. */
const unsentDrafts = createUnsent<ReviewDraft>('review');

type SheetProps = Omit<TaskReviewModalProps, 'task'> & { work: ReviewedWork };

function ReviewSheet({ visible, work, onReview, readWork, onUpdated, ...props }: SheetProps) {
  // What remains after the named props are taken out is the `ReviewRights`. A new prop that isn't
  // taken out by name would end up among the rights.
  const { onClose, ...rights } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Null shows the buttons, and an action shows the composer for it.
  const [writing, setWriting] = useState<'submit' | 'request_changes' | null>(null);
  const { reviewHistory: events = [] } = work;
  // True if the draft repeats the note of the newest event, as after a request that arrived but
  // whose answer was lost. The draft 'Fix it ' matches the event note 'Fix it'. An empty draft
  // never matches.
  const isLastSaid = ({ note }: ReviewDraft) => note !== '' && events.at(-1)?.note === note.trim();
  const {
    value: draft,
    write,
    drop,
  } = useUnsent(unsentDrafts, String(work._id), NOTHING_WRITTEN, isLastSaid);
  const onDone = () => {
    drop();
    onClose();
  };
  const { run, running } = useReview({ work, onReview, readWork, onUpdated, onDone });
  const isBusy = running !== null;
  const offered = offeredReview(work, rights);
  // Waiting takes precedence, so at most one hint is shown.
  const hint = offered.isWaiting ? 'waiting' : offered.isApprovalOff ? 'approvalOff' : null;
  // With `onReview` the composer gets no `taskId`, and so offers no checklist items to send back.
  return (
    <RecordSheet
      visible={visible}
      eyebrow={t('taskReview.title')}
      title={work.title || work.text}
      closeLabel={t('taskReview.close')}
      busy={isBusy}
      backAlwaysCloses
      onClose={onClose}
    >
      <ReviewFacts work={work} />
      {hint && <Text style={[styles.hint, { color: colors.muted }]}>{t(`taskReview.${hint}`)}</Text>}
      {writing ? (
        <ReviewComposer
          action={writing}
          taskId={onReview ? undefined : work._id}
          busy={isBusy}
          draft={draft}
          onChange={write}
          onSend={() => void run(writing, draft.note, draft.items)}
          onCancel={() => {
            // Cancelling discards the draft, unlike closing the sheet, which calls only `onClose`.
            setWriting(null);
            drop();
          }}
        />
      ) : (
        <ReviewActions
          offered={offered}
          busy={isBusy}
          onApprove={() => void run('approve')}
          onWrite={setWriting}
        />
      )}
      <ReviewHistory events={events} />
    </RecordSheet>
  );
}

const styles = StyleSheet.create({
  hint: { fontFamily: fonts.regular, fontSize: 13.5, lineHeight: 19 },
});
