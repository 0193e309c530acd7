import { ComingScreen } from '@/features/coming';

export default function MessagesScreen() {
  return <ComingScreen titleKey="messagesPage.title" />;
}
