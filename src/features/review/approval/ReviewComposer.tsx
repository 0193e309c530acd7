/*
 * Edits a review draft that its parent owns. Each input reports a whole new draft through
 * `onChange`, and sending or cancelling is left to the parent. A change request adds quick replies
 * and, if there is a task, a picker for its checklist items.
 */
import { StyleSheet, View } from 'react-native';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { QuickReplies } from '../change-request/QuickReplies';
import { ReviewNoteField } from '../change-request/ReviewNoteField';
import { RevisionItemsPicker } from '../change-request/RevisionItemsPicker';
import type { RevisionItemRef } from '../change-request/revision-items';

/** The note, and the checklist items that are sent back with the task. */
export type ReviewDraft = { note: string; items: RevisionItemRef[] };

type Props = {
  action: 'submit' | 'request_changes';
  /** The task whose checklist items can be sent back with it. */
  taskId?: Id;
  busy: boolean;
  draft: ReviewDraft;
  /**
   * Gets the complete draft, which replaces the old one, and not just the changed field.
   */
  onChange: (draft: ReviewDraft) => void;
  /**
   * Takes no arguments, as the parent already holds the draft that it sends.
   */
  onSend: () => void;
  onCancel: () => void;
};

/** Where the note of a submission or of a change request is written. */
export function ReviewComposer({ action, taskId, busy, draft, onChange, onSend, onCancel }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Copies the draft first, so that the picked items survive each change of the text. The quick
  // replies use it too, and thus edit the same note as the field.
  const setNote = (note: string) => onChange({ ...draft, note });
  const isChangeRequest = action === 'request_changes';
  // The picker needs both a change request and a `taskId`. A submission therefore shows only the
  // note and the two buttons.
  return (
    <>
      <ReviewNoteField
        isWarning={isChangeRequest}
        value={draft.note}
        onChange={setNote}
        placeholder={t(isChangeRequest ? 'taskReview.revisionPlaceholder' : 'taskReview.notePlaceholder')}
        busy={busy}
      />
      {isChangeRequest && <QuickReplies value={draft.note} onChange={setNote} disabled={busy} />}
      {isChangeRequest && taskId && (
        <RevisionItemsPicker
          taskId={taskId}
          selected={draft.items}
          onChange={(items) => onChange({ ...draft, items })}
          disabled={busy}
        />
      )}
      <View style={styles.row}>
        <Button label={t('taskReview.cancel')} disabled={busy} onPress={onCancel} />
        <Button
          label={t('taskReview.send')}
          color={isChangeRequest ? colors.danger : colors.primary}
          busy={busy}
          onPress={onSend}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: spacing.sm } });
