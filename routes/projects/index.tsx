import { ProjectsScreen } from '@/features/projects';

export default function ProjectsRoute() {
  return <ProjectsScreen />;
}
