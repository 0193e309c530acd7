import { ComingScreen } from '@/features/coming';

export default function FriendsScreen() {
  return <ComingScreen titleKey="profile.friends.title" />;
}
