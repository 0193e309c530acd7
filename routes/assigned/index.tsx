import { ComingScreen } from '@/features/coming';

export default function AssignedScreen() {
  return <ComingScreen titleKey="assignedPage.title" />;
}
