import { ComingScreen } from '@/features/coming';

export default function ProjectsScreen() {
  return <ComingScreen titleKey="sidebar.general" />;
}
