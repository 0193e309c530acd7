import { StyleSheet, Text, View } from 'react-native';
import { api, type WorkspaceInvitation } from '@/data/api';
import { listedInvitationId } from '@/data/people/listed-invitation';
import { useTranslation } from '@/i18n';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { useAppAlert } from '@/ui/feedback';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { useLabels } from '../../parts/labels';
import { Section } from '../../parts/Section';
import type { ChangeWorkspace } from '../../parts/useWorkspaceChange';
import { pendingInvitations, type Settings } from '../rules/overview';

type Props = { workspaceId: string; settings: Settings; change: ChangeWorkspace };

export function PendingInvitations({ workspaceId, settings, change }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const showAlert = useAppAlert();
  const invitations = pendingInvitations(settings);

  const resend = (id: string) =>
    void change({
      call: () => api.resendWorkspaceInvitation(workspaceId, id),
      success: t('workspaceSettings.success.invitationResent'),
    });
  const revoke = (id: string) =>
    void change({
      call: () => api.revokeWorkspaceInvitation(workspaceId, id),
      success: t('workspaceSettings.success.invitationRevoked'),
    });
  const askToRevoke = (id: string) =>
    showAlert(t('workspaceSettings.revoke.title'), t('workspaceSettings.revoke.message'), [
      { text: t('workspaceSettings.actions.cancel'), style: 'cancel' },
      { text: t('workspaceSettings.actions.revoke'), style: 'destructive', onPress: () => revoke(id) },
    ]);

  return (
    <Section
      title={t('workspaceSettings.invitations.title')}
      subtitle={t('workspaceSettings.invitations.subtitle')}
    >
      {invitations.length === 0 && (
        <Text style={[styles.empty, { color: colors.muted }]}>
          {t('workspaceSettings.invitations.empty')}
        </Text>
      )}
      {invitations.map((invitation) => (
        <RecordBoundary
          key={listedInvitationId(invitation)}
          record={invitation}
          draw={() => (
            <InvitationRow
              invitation={invitation}
              onResend={() => resend(listedInvitationId(invitation))}
              onRevoke={() => askToRevoke(listedInvitationId(invitation))}
            />
          )}
        />
      ))}
    </Section>
  );
}

type RowProps = { invitation: WorkspaceInvitation; onResend: () => void; onRevoke: () => void };

function InvitationRow({ invitation, onResend, onRevoke }: RowProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const labels = useLabels();
  return (
    <View style={[styles.row, { borderBottomColor: colors.borderSoft }]}>
      <View style={[styles.icon, { backgroundColor: colors.surfaceSoft }]}>
        <Ionicons name="mail-outline" size={19} color={colors.primary} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.email, { color: colors.text }]}>
          {invitation.email}
        </Text>
        <Text numberOfLines={1} style={[styles.state, { color: colors.muted }]}>
          {`${labels.role(invitation.role)} · ${labels.state(invitation.deliveryStatus ?? 'pending')}`}
        </Text>
      </View>
      <HeaderButton
        icon="refresh"
        label={t('workspaceSettings.accessibility.resendInvitation')}
        color={colors.primary}
        onPress={onResend}
      />
      <HeaderButton
        icon="close-circle-outline"
        label={t('workspaceSettings.accessibility.revokeInvitation')}
        color={colors.danger}
        onPress={onRevoke}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  empty: { paddingVertical: spacing.lg, fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    minHeight: 60,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  icon: {
    width: 40,
    height: 40,
    marginRight: spacing.sm,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
  },
  texts: { flex: 1, gap: 2 },
  email: { fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
  state: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
