import { ComingScreen } from '@/features/coming';

export default function TrashScreen() {
  return <ComingScreen titleKey="sidebar.trash" />;
}
