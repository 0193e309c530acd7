import { useDeferredValue } from 'react';
import { canEditTaskContent } from '@/data/permissions';
import type { Task, TaskStatus } from '@/data/records';
import { dateOf } from '@/data/times';
import { TaskReviewModal } from '@/features/review';
import { useTranslation } from '@/i18n';
import { TaskDateRangeModal } from '@/ui/date-range';
import { OptionModal } from '@/ui/option-sheet';
import { TASK_PRIORITIES } from '@/ui/task-priorities';
import { useAppTheme } from '@/ui/theme';
import { BlockerModal } from '../blocker/BlockerModal';
import { applyServerTask, useTaskChanges } from '../changes/useTaskChanges';
import { useProject, useScreen, useTaskScreen } from '../TaskScreenContext';

const STATUSES: TaskStatus[] = ['todo', 'doing', 'done'];

/** Deferred, so that the menu closes before the sheet opens, and a change shows before the sheet closes. */
const useSheetTask = (name: 'statusPickerTask' | 'priorityPickerTask' | 'dateRangeTask') =>
  useDeferredValue(useScreen((state) => state[name]));

/** The small sheets in which a task's status, priority and dates are chosen. */
export function TaskSheets() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const context = useTaskScreen();
  const { data, screen } = context;
  const { patchTask } = useTaskChanges();
  const status = useSheetTask('statusPickerTask');
  const priority = useSheetTask('priorityPickerTask');
  const dates = useSheetTask('dateRangeTask');
  const blocker = useScreen((state) => state.blockerSheetTask);
  const blocked = useProject(({ index }) => index.get(blocker?._id)) ?? blocker;
  const review = useScreen((state) => state.reviewSheetTask);
  const reviewed = useProject(({ index }) => index.get(review?._id)) ?? review;
  const canReview = useProject(({ project }) => !!project?.canReviewTasks);
  const requireApproval = useProject(({ project }) => !!project?.requireTaskApproval);
  const change = (task: Task | null, fields: Partial<Task>) => void (task && patchTask(task._id, fields));
  const takeOver = (answer: Task) => {
    applyServerTask(context, answer);
    void data.load();
  };
  const closeDates = () => screen.set({ dateRangeTask: null });
  return (
    <>
      <OptionModal
        visible={status !== null}
        title={t('taskDetail.statusTitle')}
        options={STATUSES.map((value) => ({ value, label: t(`taskDetail.status.${value}`) }))}
        selected={status?.status ?? 'todo'}
        onSelect={(value) => change(status, { status: value })}
        onClose={() => screen.set({ statusPickerTask: null })}
      />
      <OptionModal
        visible={priority !== null}
        title={t('taskDetail.priorityTitle')}
        options={TASK_PRIORITIES.map(([value, color]) => ({
          value,
          label: t(`taskDetail.priority.${value}`),
          color: colors[color],
        }))}
        selected={priority?.priority ?? 'medium'}
        onSelect={(value) => change(priority, { priority: value })}
        onClose={() => screen.set({ priorityPickerTask: null })}
      />
      <TaskDateRangeModal
        visible={dates !== null}
        startDate={dateOf(dates?.startDate || dates?.createdAt)}
        dueDate={dateOf(dates?.dueDate)}
        isSet={!!dates?.startDate && !!dates.dueDate}
        onClose={closeDates}
        onConfirm={(start, due) => {
          change(dates, { startDate: start.toISOString(), dueDate: due.toISOString() });
          closeDates();
        }}
        onClear={() => {
          change(dates, { startDate: null, dueDate: null });
          closeDates();
        }}
      />
      {blocker && (
        <BlockerModal
          key={blocker._id}
          visible
          task={blocked}
          canReview={canReview}
          onUpdated={takeOver}
          // A call that ends late must not close a sheet that was opened since.
          onClose={() =>
            screen.set((open) =>
              open.blockerSheetTask?._id === blocker._id ? { blockerSheetTask: null } : {},
            )
          }
        />
      )}
      {review && (
        <TaskReviewModal
          key={review._id}
          visible
          task={reviewed}
          canReview={canReview}
          canSubmit={canEditTaskContent(reviewed)}
          requireApproval={requireApproval}
          onUpdated={(answer) => takeOver(answer as Task)}
          onClose={() =>
            screen.set((open) => (open.reviewSheetTask?._id === review._id ? { reviewSheetTask: null } : {}))
          }
        />
      )}
    </>
  );
}
