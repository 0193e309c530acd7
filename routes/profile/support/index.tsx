import { ComingScreen } from '@/features/coming';

export default function SupportScreen() {
  return <ComingScreen titleKey="support.title" />;
}
