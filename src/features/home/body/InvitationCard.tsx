import { Text, View } from 'react-native';
import { upperTurkish, useTranslation } from '@/i18n';
import type { HomeInvitation } from '../content/home-content';
import { useHomeLook } from '../look/HomeLook';
import { ActionButton } from '../parts/ActionButton';

type Props = { invitation: HomeInvitation; onAnswer: (reply: 'accept' | 'decline') => void };

export function InvitationCard({ invitation, onAnswer }: Props) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  const { inviter, workspace, resource, _kind } = invitation;
  const inviterName = inviter?.fullName || inviter?.email || '';
  const sentence = _kind === 'workspace' ? 'home.attention.workspaceInvite' : 'home.attention.resourceInvite';
  return (
    <View style={styles.card}>
      <View aria-hidden style={styles.avatar}>
        <Text style={styles.avatarText}>{upperTurkish([...inviterName][0] ?? '?')}</Text>
      </View>
      <View style={styles.cardBody}>
        <Text style={styles.inviteText}>
          {t(sentence, {
            name: inviterName || t('home.attention.someone'),
            target: workspace?.name || resource?.title || t('home.attention.newInvite'),
          })}
        </Text>
        <View style={styles.inviteActions}>
          <ActionButton small label={t('home.attention.accept')} onPress={() => onAnswer('accept')} />
          <ActionButton small ghost label={t('home.attention.decline')} onPress={() => onAnswer('decline')} />
        </View>
      </View>
    </View>
  );
}
