import { StyleSheet, Text, View } from 'react-native';
import type { Invitation } from '@/data/api';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { IconButton } from '../look/IconButton';
import { useShare } from '../ShareContext';
import { addressOf } from './listing';
import type { PeopleActions } from './usePeopleActions';

/** Somebody who was invited and has not answered yet. */
export function InvitationRow({ invitation, actions }: { invitation: Invitation; actions: PeopleActions }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { setup, actions: running } = useShare();
  const { status, deliveryStatus } = invitation;
  const state = t(`resourceShare.status.${status}`, { defaultValue: t('resourceShare.status.unknown') });
  const delivery = t(`resourceShare.delivery.${deliveryStatus || 'pending'}`, {
    defaultValue: t('resourceShare.delivery.unknown'),
  });
  const isBusy = running.busy !== null;
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.address, { color: colors.text }]}>
          {addressOf(invitation) || t('resourceShare.invitation')}
        </Text>
        <Text style={[styles.meta, { color: colors.muted }]}>
          {state} · {delivery}
        </Text>
      </View>
      {setup.canShare && (
        <>
          <IconButton
            icon="paper-plane-outline"
            label={t('resourceShare.accessibility.sendInvite')}
            disabled={isBusy}
            onPress={() => void actions.resend(invitation)}
          />
          <IconButton
            icon="close-circle-outline"
            label={t('resourceShare.revoke.action')}
            tone="danger"
            disabled={isBusy}
            onPress={() => actions.revoke(invitation)}
          />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // Same padding as a person's row, so that the buttons line up.
  row: {
    minHeight: 52,
    paddingHorizontal: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
  },
  texts: { flex: 1 },
  address: { fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
  meta: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
});
