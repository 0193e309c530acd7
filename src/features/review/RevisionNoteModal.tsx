/*
 * Shows a sheet with the checklist item as its title, the person it concerns, and one note that
 * can be typed or filled from quick replies. Both inputs write to the same unsent note, which is
 * stored by person and item. Sending hands the trimmed note to the caller and drops the stored one
 * only once the caller's promise resolves. The sheet never closes itself after sending, as that is
 * left to the caller.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Id, Person } from '@/data/records';
import { createUnsent } from '@/data/unsent';
import { useTranslation } from '@/i18n';
import { useUnsent } from '@/ui/hooks/useUnsent';
import { RecordSheet } from '@/ui/record-sheet';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Button, UserAvatar } from '@/ui/widgets';
import { QuickReplies } from './change-request/QuickReplies';
import { ReviewNoteField } from './change-request/ReviewNoteField';

export type RevisionNoteModalProps = {
  visible: boolean;
  itemId: Id;
  itemText: string;
  /** The person whose completion is sent back. */
  person?: Person;
  /** Must tell the user about a failure, and reject. After a success the caller closes the sheet. */
  onSend: (note: string) => Promise<unknown>;
  /**
   * Goes to the sheet unchanged. Closing doesn't call `drop`, so a note that was not sent is kept
   * for the next time.
   */
  onClose: () => void;
};

/** Notes that were neither sent nor discarded, by person and item. */
const unsentNotes = createUnsent<string>('revision');

/** The sheet that asks one person to do a checklist item again. Mount a new one for each request. */
export function RevisionNoteModal({ visible, itemId, itemText, person, ...props }: RevisionNoteModalProps) {
  const { onSend, onClose } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // The same item holds a separate note for each person: 'u1' and 'u2' on item 'a' give the keys
  // 'u1:a' and 'u2:a'.
  const { value: note, write, drop } = useUnsent(unsentNotes, `${person?.userId}:${itemId}`, '');
  const [isBusy, setBusy] = useState(false);

  const send = async () => {
    setBusy(true);
    // A rejection is swallowed here because `onSend` has already told the user. The note then
    // stays for another try, and the next line still ends the busy state without a `finally`.
    await onSend(note.trim()).then(drop, () => undefined);
    setBusy(false);
  };

  // The send button tests the trimmed note, so one made of spaces alone can't be sent.
  return (
    <RecordSheet
      visible={visible}
      eyebrow={t('projectAdmin.actions.requestChanges')}
      eyebrowColor={colors.danger}
      title={itemText}
      closeLabel={t('taskReview.close')}
      busy={isBusy}
      backAlwaysCloses
      onClose={onClose}
    >
      {person && (
        <View style={styles.person}>
          <UserAvatar user={person} size={28} />
          <View style={styles.texts}>
            <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
              {person.fullName || person.name || person.email}
            </Text>
            <Text style={[styles.hint, { color: colors.muted }]}>
              {t('checklistItem.personalRevision.onlyThisPerson')}
            </Text>
          </View>
        </View>
      )}
      <ReviewNoteField
        isWarning
        value={note}
        onChange={write}
        placeholder={t('taskReview.revisionPlaceholder')}
        busy={isBusy}
      />
      <QuickReplies value={note} onChange={write} disabled={isBusy} />
      <View style={styles.row}>
        <Button
          label={t('taskReview.send')}
          color={colors.danger}
          busy={isBusy}
          disabled={!note.trim()}
          onPress={() => void send()}
        />
      </View>
    </RecordSheet>
  );
}

const styles = StyleSheet.create({
  person: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1 },
  name: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  hint: { fontFamily: fonts.regular, fontSize: 12.5, lineHeight: 17 },
  row: { flexDirection: 'row' },
});
