import { ComingScreen } from '@/features/coming';

export default function SyncIssuesScreen() {
  return <ComingScreen titleKey="appLoader.sync.title" />;
}
