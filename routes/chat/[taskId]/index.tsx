import { ComingScreen } from '@/features/coming';

export default function ChatScreen() {
  return <ComingScreen titleKey="chatScreen.titleFallback" />;
}
