import { useRouter } from 'expo-router';
import { type CreateTarget, WorkspaceCreateTarget } from '@/features/workspaces';
import { useHub, useHubScreen } from './HubContext';

/** Asks for a new item's workspace, and then opens its editor. A project gets its name in the grid first. */
export function NewItemPlace({ onNameProject }: { onNameProject: () => void }) {
  const router = useRouter();
  const { screen } = useHub();
  const type = useHubScreen(screen, ({ choosingFor }) => choosingFor);

  const goOn = ({ id }: CreateTarget) => {
    if (type === 'project') {
      screen.set({ newProjectIn: id });
      onNameProject();
    } else {
      router.push({ pathname: type === 'note' ? '/blank-note' : '/checklist', params: { workspaceId: id } });
    }
  };
  return (
    <WorkspaceCreateTarget
      visible={type !== null}
      resourceType={type ?? 'project'}
      onClose={() => screen.set({ choosingFor: null })}
      onSelect={goOn}
    />
  );
}
