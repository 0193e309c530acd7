import { ComingScreen } from '@/features/coming';

export default function SentInvitationsScreen() {
  return <ComingScreen titleKey="profile.invitations.title" />;
}
