import { referenceId } from '@/data/identity';
import { ActivityModal, ChecklistActivityModal } from '@/features/activity';
import { LinkedChecklistSettings } from '@/features/checklists';
import { ProjectInfoSheet } from '../info/ProjectInfoSheet';
import { LinkResourceModal } from '../link-existing/LinkResourceModal';
import { useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { ShareSheets } from './ShareSheets';

/** The sheets that open over the task screen. */
export function ScreenSheets() {
  const { data, screen, projectId } = useTaskScreen();
  const activity = useScreen((state) => state.activitySheetTarget);
  const checklistId = useScreen((state) => state.checklistActivityId);
  const settings = useScreen((state) => state.checklistSettingsTarget);
  const linkTarget = useScreen((state) => state.linkTarget);
  const isInfoOpen = useScreen((state) => state.projectInfoOpen);
  const workspaceId = useProject(({ project }) => referenceId(project?.workspaceId));
  return (
    <>
      {activity && (
        <ActivityModal
          visible
          resourceType={activity.type}
          resourceId={activity.id}
          checklistId={activity.checklistId}
          onClose={() => screen.set({ activitySheetTarget: null })}
        />
      )}
      <ChecklistActivityModal
        visible={checklistId !== null}
        checklistId={checklistId}
        onClose={() => screen.set({ checklistActivityId: null })}
      />
      <LinkedChecklistSettings
        checklist={settings}
        onClose={() => screen.set({ checklistSettingsTarget: null })}
        onModeChanged={() => screen.set(({ refreshKey }) => ({ refreshKey: refreshKey + 1 }))}
      />
      {linkTarget && (
        <LinkResourceModal
          visible
          task={linkTarget}
          projectId={projectId}
          workspaceId={workspaceId}
          onLinked={() => void data.load()}
          onClose={() => screen.set({ linkTarget: null })}
        />
      )}
      <ShareSheets />
      {isInfoOpen && <ProjectInfoSheet onClose={() => screen.set({ projectInfoOpen: false })} />}
    </>
  );
}
