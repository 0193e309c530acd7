import { ComingScreen } from '@/features/coming';

export default function PreferencesScreen() {
  return <ComingScreen titleKey="profile.preferences.title" />;
}
