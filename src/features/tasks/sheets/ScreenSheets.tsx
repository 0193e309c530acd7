import { ActivityModal, ChecklistActivityModal } from '../activity';
import { useScreen, useTaskScreen } from '../TaskScreenContext';

/** The sheets that open over the task screen. Each is made when it opens and dropped when it closes. */
export function ScreenSheets() {
  const { screen } = useTaskScreen();
  const activity = useScreen((state) => state.activitySheetTarget);
  const checklistId = useScreen((state) => state.checklistActivityId);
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
    </>
  );
}
