/*
 * Puts the question for a chosen transfer target, and shows the progress or failure of the move.
 * The card has no state of its own: cancelling clears the target through `transfer`, and the other
 * button calls its `move`, whose status comes back through the same object. The wording follows
 * the narrowest place chosen.
 */
import { StyleSheet, Text, View } from 'react-native';
import { type TextIn, useTranslation } from '@/i18n';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import type { TransferTarget } from './targets';
import type { Transfer } from './useTransfer';

/**
 * Tests the task first, then the project, because a narrower target can carry the wider places
 * too. With both a task and a project set, the task's question is asked and names both.
 */
function useQuestion({ workspace, project, task }: TransferTarget): [title: string, message: string] {
  const { t } = useTranslation();
  const text = (key: TextIn<'resourceShare.transfer'>, values = {}) =>
    t(`resourceShare.transfer.${key}`, values);
  if (task)
    return [
      text('confirmTaskTitle', { task: task.title, project: project?.name }),
      text('confirmTaskMessage'),
    ];
  if (project) return [text('confirmProjectTitle', { project: project.name }), text('confirmProjectMessage')];
  // `||` also replaces an empty workspace name with the general word.
  const name = workspace.name || t('resourceShare.workspace');
  return [text('confirmTitle', { workspace: name }), text('confirmMessage')];
}

type Props = { target: TransferTarget; transfer: Transfer };

/** Asks for confirmation below the chosen place, and shows how the move is going. */
export function ConfirmCard({ target, transfer }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [title, message] = useQuestion(target);
  // `status` is both the switch for the status text and the end of its translation key, so a new
  // value needs a text of the same name. Any value but "moving" is shown in the danger colour.
  const { status, isBusy, selectTransferTarget, move } = transfer;
  // Cancel is disabled while busy, so this button can't clear the target in the middle of a move.
  return (
    <View style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      <Text style={[styles.title, { color: colors.text }]}>{title}</Text>
      <Text style={[styles.message, { color: colors.muted }]}>{message}</Text>
      {status && (
        <Text
          accessibilityLiveRegion="polite"
          style={[styles.status, { color: status === 'moving' ? colors.primary : colors.danger }]}
        >
          {t(`resourceShare.transfer.${status}`)}
        </Text>
      )}
      <View style={styles.buttons}>
        <Button label={t('common.cancel')} disabled={isBusy} onPress={() => selectTransferTarget(null)} />
        <Button
          label={t('resourceShare.transfer.action')}
          color={colors.primary}
          busy={isBusy}
          onPress={move}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm, padding: spacing.lg, borderWidth: 1, borderRadius: radius.lg },
  title: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 20 },
  message: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
  status: { fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18 },
  buttons: { marginTop: spacing.xs, flexDirection: 'row', gap: spacing.sm },
});
