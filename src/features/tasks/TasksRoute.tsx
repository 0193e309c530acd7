import { useLocalSearchParams } from 'expo-router';
import { ProjectLockGate } from '@/features/projects';
import { textOf } from '@/shell/route-params';
import { TasksScreen } from './TasksScreen';

/** "/tasks/[id]": a project, behind its PIN if it is locked. */
export function TasksRoute() {
  const params = useLocalSearchParams();
  const read = (name: string) => textOf(params[name]);
  const id = read('id');
  const isTrash = read('trash') === '1';
  return (
    <ProjectLockGate projectId={id} title={read('name')}>
      <TasksScreen
        key={`${id}:${isTrash}`}
        projectId={id}
        name={read('name')}
        isTrash={isTrash}
        createsTask={read('createTask') === '1'}
        focus={read('focus')}
        resource={read('resource')}
      />
    </ProjectLockGate>
  );
}
