import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Person } from '@/data/records';
import { createUnsent } from '@/data/unsent';
import { useTranslation } from '@/i18n';
import { useUnsent } from '@/ui/hooks/useUnsent';
import { RecordSheet, SheetButton } from '@/ui/record-sheet';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { UserAvatar } from '@/ui/widgets';
import { QuickReplies } from './change-request/QuickReplies';
import { ReviewNoteField } from './change-request/ReviewNoteField';

export type RevisionNoteModalProps = {
  visible: boolean;
  itemText: string;
  /** Whose completion is sent back. */
  person?: Person;
  /** Says itself what went wrong. The caller closes the sheet after a success. */
  onSend: (note: string) => Promise<unknown>;
  onClose: () => void;
};

/** What was being written when the sheet went without an answer, by item and person. */
const unsentNotes = createUnsent<string>('revision');

/** The sheet that asks one person to do a checklist item again. Mount it for one request. */
export function RevisionNoteModal({ visible, itemText, person, onSend, onClose }: RevisionNoteModalProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { value: note, write, drop } = useUnsent(unsentNotes, `${person?.userId}:${itemText}`, '');
  const [isBusy, setBusy] = useState(false);

  const send = async () => {
    setBusy(true);
    await onSend(note.trim()).then(drop, () => undefined);
    setBusy(false);
  };

  return (
    <RecordSheet
      visible={visible}
      eyebrow={t('projectAdmin.actions.requestChanges')}
      eyebrowColor={colors.danger}
      title={itemText}
      closeLabel={t('taskReview.close')}
      busy={isBusy}
      backAlwaysCloses
      onClose={() => {
        drop();
        onClose();
      }}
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
        <SheetButton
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
