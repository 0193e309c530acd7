import { ComingScreen } from '@/features/coming';

export default function NotificationsScreen() {
  return <ComingScreen titleKey="notificationsPage.title" />;
}
