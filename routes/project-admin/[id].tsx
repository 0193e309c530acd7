import { ComingScreen } from '@/features/coming';

export default function ProjectAdminRoute() {
  return <ComingScreen titleKey="projectAdmin.title" />;
}
