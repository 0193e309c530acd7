import { ComingScreen } from '@/features/coming';

export default function TasksRoute() {
  return <ComingScreen titleKey="tasksPage.title" />;
}
