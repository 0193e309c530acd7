import { useLocalSearchParams } from 'expo-router';
import { FriendsScreen } from '@/features/workspaces';
import { textOf } from '@/shell/route-params';

export default function FriendsRoute() {
  const tab = textOf(useLocalSearchParams<{ tab: string }>().tab);
  return <FriendsScreen startTab={tab === 'incoming' ? 'incoming' : 'friends'} />;
}
