import { ComingScreen } from '@/features/coming';

export default function AccountSettingsScreen() {
  return <ComingScreen titleKey="profile.accountSettings.title" />;
}
