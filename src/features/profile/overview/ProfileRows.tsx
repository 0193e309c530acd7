import { useRouter } from 'expo-router';
import { View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useSignOut } from '@/shell/useSignOut';
import { useInvitationBadge } from '@/ui/badges';
import { useAppAlert, useFailureAlert } from '@/ui/feedback';
import type { IconName } from '@/ui/icons';
import { useWorkspaceChoice } from '../workspaces/useWorkspaceChoice';
import { WorkspaceSheets } from '../workspaces/WorkspaceSheets';
import { Row } from './Row';

type RowName = 'friends' | 'invitations' | 'workspaceSettings' | 'preferences' | 'calendar' | 'support';

/** Everything that the profile leads to. */
export function ProfileRows() {
  const { t } = useTranslation();
  const router = useRouter();
  const { friendRequests, invitations } = useInvitationBadge();
  const workspaces = useWorkspaceChoice();
  const handleLogout = useLogOut();
  const row = (name: RowName, icon: IconName) => ({
    icon,
    title: t(`profile.${name}.title`),
    hint: t(`profile.${name}.hint`),
    newLabel: t('profile.newBadge'),
  });
  const friends = friendRequests > 0 ? '/profile/friends?tab=incoming' : '/profile/friends';
  return (
    <View>
      <Row
        {...row('friends', 'people-outline')}
        count={friendRequests}
        onPress={() => router.push(friends)}
      />
      <Row
        {...row('invitations', 'paper-plane-outline')}
        count={invitations}
        onPress={() => router.push('/profile/invitations')}
      />
      <Row
        {...row('workspaceSettings', 'settings-outline')}
        loading={workspaces.isLoading}
        onPress={workspaces.openWorkspaceSettings}
      />
      <Row {...row('preferences', 'options-outline')} onPress={() => router.push('/profile/preferences')} />
      <Row {...row('calendar', 'calendar-outline')} onPress={() => router.push('/profile/calendar')} />
      <Row {...row('support', 'help-buoy-outline')} onPress={() => router.push('/profile/support')} />
      <Row
        icon="log-out-outline"
        title={t('profile.actions.logout')}
        hint={t('profile.logoutHint')}
        isExit
        onPress={handleLogout}
      />
      <WorkspaceSheets choice={workspaces} />
    </View>
  );
}

function useLogOut() {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const tellFailure = useFailureAlert();
  const signOut = useSignOut();
  const leave = () => signOut().catch((error) => tellFailure(t('profile.actions.logout'), error));
  return () =>
    showAlert(t('profile.alerts.logoutTitle'), t('profile.alerts.logoutMessage'), [
      { text: t('profile.actions.cancel'), style: 'cancel' },
      { text: t('profile.actions.logout'), style: 'destructive', onPress: () => void leave() },
    ]);
}
