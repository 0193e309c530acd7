import { ComingScreen } from '@/features/coming';

export default function ArchiveScreen() {
  return <ComingScreen titleKey="sidebar.archive" />;
}
