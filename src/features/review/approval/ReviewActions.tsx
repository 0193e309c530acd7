/*
 * Draws a button for each review step that `offered` allows. Approval calls back at once, whereas
 * the others pass their action to `onWrite`, which opens the composer in the review sheet. The
 * component keeps no state of its own.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ReviewAction } from '@/data/api';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import type { offeredReview } from './offered';

type Props = {
  /**
   * Taken from the function itself, so the two can't drift apart.
   */
  offered: ReturnType<typeof offeredReview>;
  busy: boolean;
  onApprove: () => void;
  /**
   * Leaving out 'approve' lets the compiler reject an approval that is sent down the path for
   * notes.
   */
  onWrite: (action: Exclude<ReviewAction, 'approve'>) => void;
};

/** The buttons for the next steps. All except approval ask for a note first. */
export function ReviewActions({ offered, busy, onApprove, onWrite }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Approval sits inside the block for change requests, so `approve` has no effect unless
  // `requestChanges` is set too. While `busy`, all three buttons are disabled, but only approval
  // also shows as busy, being the one that starts a request from here.
  return (
    <>
      {offered.submit && (
        <View style={styles.submit}>
          <View style={styles.row}>
            <Button
              label={t('taskReview.submit')}
              icon="paper-plane-outline"
              color={colors.primary}
              disabled={busy}
              onPress={() => onWrite('submit')}
            />
          </View>
          <Text style={[styles.hint, { color: colors.muted }]}>{t('taskReview.submitHint')}</Text>
        </View>
      )}
      {offered.requestChanges && (
        <View style={styles.row}>
          {offered.approve && (
            <Button
              label={t('projectAdmin.actions.approve')}
              icon="checkmark"
              color={colors.success}
              busy={busy}
              disabled={busy}
              onPress={onApprove}
            />
          )}
          <Button
            label={t('projectAdmin.actions.requestChanges')}
            icon="arrow-undo-outline"
            color={colors.danger}
            outlined
            disabled={busy}
            onPress={() => onWrite('request_changes')}
          />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  submit: { gap: spacing.sm },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  hint: { textAlign: 'center', fontFamily: fonts.regular, fontSize: 12.5, lineHeight: 17 },
});
