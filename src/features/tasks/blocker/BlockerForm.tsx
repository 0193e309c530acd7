import { StyleSheet, Text, TextInput, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button, growingField } from '@/ui/widgets';
import { DayChips } from './DayChips';
import type { BlockerText } from './useBlocker';

const MAX_NOTE = 500;

type Props = {
  text: BlockerText;
  isBlocked: boolean;
  busy: boolean;
  onChange: (change: Partial<BlockerText>) => void;
  onSend: () => void;
  onCancel: () => void;
};

export function BlockerForm({ text, isBlocked, busy, onChange, onSend, onCancel }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { note, extraDays } = text;
  return (
    <>
      <Text style={[styles.intro, { color: colors.muted }]}>{t('taskBlocker.intro')}</Text>
      <TextInput
        autoFocus
        multiline
        editable={!busy}
        maxLength={MAX_NOTE}
        value={note}
        onChangeText={(next) => onChange({ note: next })}
        placeholder={t('taskBlocker.placeholder')}
        placeholderTextColor={colors.subtleText}
        accessibilityLabel={t('taskBlocker.noteLabel')}
        textAlignVertical="top"
        style={[
          styles.field,
          growingField,
          { color: colors.text, backgroundColor: colors.bg, borderColor: colors.border },
        ]}
      />
      <Text style={[styles.label, { color: colors.text }]}>{t('taskBlocker.extraTitle')}</Text>
      <DayChips
        label={t('taskBlocker.extraTitle')}
        chosen={extraDays}
        disabled={busy}
        onChoose={(days) => onChange({ extraDays: days })}
      />
      <View style={styles.buttons}>
        {isBlocked && <Button label={t('taskReview.cancel')} disabled={busy} onPress={onCancel} />}
        <Button
          label={t(isBlocked ? 'taskBlocker.update' : 'taskBlocker.send')}
          icon="hand-left-outline"
          color={colors.danger}
          busy={busy}
          disabled={!note.trim()}
          onPress={onSend}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  intro: { fontFamily: fonts.regular, fontSize: 13.5, lineHeight: 19 },
  field: {
    minHeight: 96,
    maxHeight: 190,
    padding: spacing.md,
    borderWidth: 1,
    borderRadius: radius.lg,
    fontFamily: fonts.regular,
    fontSize: 15,
    lineHeight: 21,
  },
  label: { marginTop: spacing.xs, fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  buttons: { marginTop: spacing.sm, flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
