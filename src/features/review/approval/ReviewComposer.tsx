import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { SheetButton } from '@/ui/record-sheet';
import { spacing, useAppTheme } from '@/ui/theme';
import { QuickReplies } from '../change-request/QuickReplies';
import { ReviewNoteField } from '../change-request/ReviewNoteField';
import { RevisionItemsPicker } from '../change-request/RevisionItemsPicker';
import type { RevisionItemRef } from '../change-request/revision-items';

type Props = {
  action: 'submit' | 'request_changes';
  /** The task whose items can go back with it. */
  taskId?: Id;
  busy: boolean;
  onSend: (note: string, items: RevisionItemRef[]) => void;
  onCancel: () => void;
};

/** Where the note of a submission or of a change request is written. */
export function ReviewComposer({ action, taskId, busy, onSend, onCancel }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [note, setNote] = useState('');
  const [items, setItems] = useState<RevisionItemRef[]>([]);
  const isChangeRequest = action === 'request_changes';
  return (
    <>
      <ReviewNoteField
        isWarning={isChangeRequest}
        value={note}
        onChange={setNote}
        placeholder={t(isChangeRequest ? 'taskReview.revisionPlaceholder' : 'taskReview.notePlaceholder')}
        busy={busy}
      />
      {isChangeRequest && <QuickReplies value={note} onChange={setNote} disabled={busy} />}
      {isChangeRequest && taskId && (
        <RevisionItemsPicker taskId={taskId} selected={items} onChange={setItems} disabled={busy} />
      )}
      <View style={styles.row}>
        <SheetButton label={t('taskReview.cancel')} disabled={busy} onPress={onCancel} />
        <SheetButton
          label={t('taskReview.send')}
          color={isChangeRequest ? colors.danger : colors.primary}
          busy={busy}
          onPress={() => onSend(note, items)}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: spacing.sm } });
