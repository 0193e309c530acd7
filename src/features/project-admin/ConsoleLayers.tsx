import { referenceId } from '@/data/identity';
import { ActivityModal } from '@/features/activity';
import { ResourceShareModal } from '@/features/sharing';
import { useToday } from '@/ui/hooks/useToday';
import { DatePickerModal } from '@/ui/pickers';
import { useWorkspaceType } from '@/ui/workspace';
import { loadProjectDirectory } from './actions/load-project-directory';
import { useQuickEdit } from './actions/useQuickEdit';
import { useConsole, useReview, useScreen } from './ConsoleContext';
import { FilterPickers } from './list/FilterPickers';
import { QuickEditSheet } from './overdue/QuickEditSheet';
import { HoursPicker } from './settings/ReminderCard';
import { SettingsSheet } from './settings/SettingsSheet';

/** The sheets that open over the console, one at a time. */
export function ConsoleLayers() {
  const { projectId, screen } = useConsole();
  const { saveDueDay } = useQuickEdit();
  const layer = useScreen((state) => state.layer);
  const hasReview = useReview((review) => review !== null);
  const today = useToday();
  const close = () => screen.set({ layer: null });
  return (
    <>
      <FilterPickers />
      <HoursPicker />
      {layer?.kind === 'settings' && hasReview && <SettingsSheet />}
      {layer?.kind === 'edit' && <QuickEditSheet entry={layer.entry} />}
      {layer?.kind === 'date' && (
        <DatePickerModal
          visible
          value={new Date(layer.entry.dueDate || today)}
          onClose={close}
          onConfirm={(day) => {
            close();
            void saveDueDay(layer.entry, day);
          }}
        />
      )}
      {layer?.kind === 'activity' && (
        <ActivityModal visible resourceType="project" resourceId={projectId} onClose={close} />
      )}
      {layer?.kind === 'share' && <ShareSheet onClose={close} />}
    </>
  );
}

function ShareSheet({ onClose }: { onClose: () => void }) {
  const value = useConsole();
  const project = useScreen((state) => state.projectRecord);
  const people = useScreen((state) => state.directoryUsers);
  const workspaceType = useWorkspaceType(project);
  if (!project) return null;
  return (
    <ResourceShareModal
      visible
      resourceType="project"
      resourceId={value.projectId}
      workspaceId={referenceId(project.workspaceId)}
      workspaceType={workspaceType}
      effectivePermissions={project.effectivePermissions ?? []}
      users={people}
      selected={project.assignees ?? []}
      onChanged={() => {
        loadProjectDirectory(value).catch(onClose);
        void value.review.loadReview();
      }}
      onClose={onClose}
    />
  );
}
