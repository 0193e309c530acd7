/*
 * Edits the draft of a change request that the screen state keeps under the entry's key. Each
 * change to the note or the picked items goes through changeDraft, and the new draft comes back
 * through useScreen. Sending passes the entry and its draft to requestChanges, while cancelling
 * drops the draft.
 */
import { StyleSheet, View } from 'react-native';
import type { ReviewEntry } from '@/data/api';
import { QuickReplies, ReviewNoteField, RevisionItemsPicker } from '@/features/review';
import { useTranslation } from '@/i18n';
import { spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { changeDraft, dropDraft } from '../actions/composer';
import { useReviewing } from '../actions/useReviewing';
import { useConsole, useScreen } from '../ConsoleContext';
import { entryKey } from '../rules/entries';

/** The form in which a reviewer asks for changes. */
export function ChangeRequest({ entry }: { entry: ReviewEntry }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useConsole();
  const { requestChanges } = useReviewing();
  const key = entryKey(entry);
  const draft = useScreen(({ drafts }) => drafts[key]);
  const isBusy = useScreen(({ busy }) => busy.has(key));
  // Without a draft there is nothing to edit. The return has to stay below the hooks, which React
  // needs to run in the same order on each render.
  if (!draft) return null;
  // Shared by the text field and the quick replies, so both write the same note.
  const setNote = (note: string) => changeDraft(screen, key, { note });
  // The send button uses the same trimmed test as requestChanges, so a note of spaces alone keeps
  // it disabled. Checklist items get no picker, since it works by task id.
  return (
    <>
      <ReviewNoteField
        isWarning
        value={draft.note}
        onChange={setNote}
        placeholder={t('taskReview.revisionPlaceholder')}
        busy={isBusy}
      />
      <QuickReplies value={draft.note} onChange={setNote} disabled={isBusy} />
      {entry.kind !== 'checklistItem' && (
        <RevisionItemsPicker
          taskId={entry._id}
          selected={draft.items}
          onChange={(items) => changeDraft(screen, key, { items })}
          disabled={isBusy}
        />
      )}
      <View style={styles.buttons}>
        <Button label={t('taskReview.cancel')} disabled={isBusy} onPress={() => dropDraft(screen, key)} />
        <Button
          label={t('taskReview.send')}
          icon="send"
          color={colors.danger}
          busy={isBusy}
          disabled={isBusy || !draft.note.trim()}
          onPress={() => requestChanges(entry, draft)}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({ buttons: { flexDirection: 'row', gap: spacing.sm } });
