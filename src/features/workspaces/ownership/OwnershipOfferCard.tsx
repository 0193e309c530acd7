import { StyleSheet, Text, View } from 'react-native';
import { api } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useAppToast, useFailureAlert } from '@/ui/feedback';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { useWorkspace } from '@/ui/workspace';
import { useOneAction } from '../parts/useOneAction';

type Props = { workspaceId: string; workspaceName: string; onChanged: () => Promise<void> };

/** Asks the user whether to take the workspace over. */
export function OwnershipOfferCard({ workspaceId, workspaceName, onChanged }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const showToast = useAppToast();
  const tellFailure = useFailureAlert();
  const { refreshWorkspaces } = useWorkspace();
  const { busy, run } = useOneAction();

  const respond = (choice: 'accept' | 'decline') =>
    void run(choice, {
      call: () =>
        choice === 'accept'
          ? api.acceptOwnershipTransfer(workspaceId)
          : api.declineOwnershipTransfer(workspaceId),
      done: async () => {
        showToast(t(`workspaceLifecycle.transfer.${choice === 'accept' ? 'accepted' : 'declined'}`));
        await refreshWorkspaces();
        await onChanged();
      },
      failed: async (error) => {
        tellFailure(
          t('workspaceSettings.errors.actionFailed'),
          error,
          t('workspaceSettings.errors.tryAgain'),
        );
        // The offer may be gone meanwhile.
        await onChanged();
      },
    });

  return (
    <View style={[styles.card, { borderColor: colors.primary, backgroundColor: colors.surface }]}>
      <View style={styles.heading}>
        <Ionicons name="key-outline" size={22} color={colors.primary} />
        <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
          {t('workspaceLifecycle.transfer.incomingTitle')}
        </Text>
      </View>
      <Text style={[styles.message, { color: colors.muted }]}>
        {t('workspaceLifecycle.transfer.incomingMessage', { workspace: workspaceName })}
      </Text>
      <View style={styles.buttons}>
        <Button
          label={t('workspaceLifecycle.transfer.decline')}
          busy={busy === 'decline'}
          disabled={busy === 'accept'}
          onPress={() => respond('decline')}
        />
        <Button
          label={t('workspaceLifecycle.transfer.accept')}
          color={colors.primary}
          busy={busy === 'accept'}
          disabled={busy === 'decline'}
          onPress={() => respond('accept')}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    marginTop: spacing.lg,
    padding: spacing.lg,
    gap: spacing.md,
    borderRadius: radius.lg,
    borderWidth: 1,
  },
  heading: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 16, lineHeight: 22 },
  message: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
  buttons: { flexDirection: 'row', gap: spacing.sm },
});
