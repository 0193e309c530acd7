import { ActivityModal, ChecklistActivityModal } from '../activity';
import { ProjectInfoSheet } from '../info';
import { useScreen, useTaskScreen } from '../TaskScreenContext';
import { LinkSheet } from './LinkSheet';

/** The sheets that open over the task screen. Each is made when it opens and dropped when it closes. */
export function ScreenSheets() {
  const { screen } = useTaskScreen();
  const activity = useScreen((state) => state.activitySheetTarget);
  const checklistId = useScreen((state) => state.checklistActivityId);
  const linkTarget = useScreen((state) => state.linkTarget);
  const isInfoOpen = useScreen((state) => state.projectInfoOpen);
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
      {linkTarget && <LinkSheet task={linkTarget} />}
      {isInfoOpen && <ProjectInfoSheet onClose={() => screen.set({ projectInfoOpen: false })} />}
    </>
  );
}
