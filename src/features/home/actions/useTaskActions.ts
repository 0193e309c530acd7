import { referenceId } from '@/data/identity';
import type { Task } from '@/data/records';
import { reviewFieldsOf, SentBack, shownFields, updateSeenTask } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import { useAppAlert } from '@/ui/feedback';
import { hapticFeedback } from '@/ui/widgets';
import { type HomeContent, nameOf, patchTaskLocally } from '../content/home-content';
import type { HomeData } from '../content/home-data';
import { taskDate } from '../content/times';
import { projectOf } from '../sections/place';
import { checklistProgress, type TaskLinkSet } from '../sections/task-links';
import { movedToDayAfter } from './next-day';
import type { ShowToast } from './useHomeToast';

type Options = {
  data: HomeData;
  content: HomeContent;
  links: ReadonlyMap<string, TaskLinkSet>;
  showToast: ShowToast;
  closeToast: () => void;
  onComplete: () => void;
};

const fieldsOf = (task: Task, names: string[]): Partial<Task> =>
  Object.fromEntries(names.map((name) => [name, task[name as keyof Task] ?? null]));

/** Changes of a task. Each shows at once. If the server refuses one, only that one is undone. */
export function useTaskActions({ data, content, links, showToast, closeToast, onComplete }: Options) {
  const { t } = useTranslation();
  const alert = useAppAlert();

  /** Returns the server's answer, or null on failure. */
  async function updateTaskFields(task: Task, fields: Partial<Task>): Promise<Task | null> {
    const id = referenceId(task);
    const shown = shownFields(fields, projectOf(task, content.projects) ?? null);
    data.tick();
    try {
      return await data.change(
        patchTaskLocally(id, shown),
        () => updateSeenTask(id, fields, task),
        (answer) => patchTaskLocally(id, reviewFieldsOf(answer)),
      );
    } catch (error) {
      if (error instanceof SentBack) {
        data.accept(patchTaskLocally(id, reviewFieldsOf(error.task)));
        alert(t('taskReview.state.changes_requested'), error.message);
      } else showToast(t('home.toast.actionFailed'));
      return null;
    }
  }

  const undoOf = (task: Task, fields: Partial<Task>) => {
    const before = fieldsOf(task, Object.keys(fields));
    return () => updateTaskFields(task, before);
  };

  async function toggleTask(task: Task): Promise<void> {
    hapticFeedback.light();
    if (task.status === 'done') {
      // It may still say that the task is completed.
      closeToast();
      await updateTaskFields(task, { status: 'todo' });
      return;
    }
    const fields = { status: 'done' } as const;
    onComplete();
    data.linger(referenceId(task));
    const answer = await updateTaskFields(task, fields);
    if (!answer) return;
    // The row still stands in its place, and may have been pressed again meanwhile.
    const shown = data.content.get().tasks.find((one) => referenceId(one) === referenceId(task));
    if (shown?.status === 'todo') return;
    if (answer.reviewState !== 'pending') showToast(t('home.toast.completed'), undoOf(task, fields));
    else {
      // "To do" takes the work back from review. What was in review before would lose its notes by that.
      const undo = async () => {
        const answer = await updateTaskFields(task, { status: 'todo' });
        // While it waits in the queue, a second change could replace it there, and the work would stay in review.
        const isBack = answer && !answer.syncStatus;
        if (isBack && task.status === 'doing') await updateTaskFields(task, { status: 'doing' });
      };
      showToast(t('taskReview.toast.submitted'), task.reviewState ? undefined : undo);
    }
  }

  async function snoozeTask(task: Task, from: Date, text: string): Promise<void> {
    hapticFeedback.light();
    const fields = movedToDayAfter(task, from);
    if (await updateTaskFields(task, fields)) showToast(text, undoOf(task, fields));
  }

  return {
    /** Completes or reopens a task. Asks before completing one that has an unfinished checklist. */
    requestTaskToggle(task: Task): void {
      const unfinished = (links.get(referenceId(task))?.checklists ?? []).filter(
        (checklist) => checklistProgress(checklist).unfinished,
      );
      if (task.status === 'done' || unfinished.length === 0) return void toggleTask(task);
      const names = unfinished.map(nameOf).filter(Boolean).join(', ');
      alert(t('home.links.unfinishedTitle'), t('home.links.unfinishedMessage', { names }), [
        { text: t('home.links.cancel'), style: 'cancel' },
        { text: t('home.links.confirm'), onPress: () => toggleTask(task) },
      ]);
    },
    moveToTomorrow: (task: Task) => void snoozeTask(task, new Date(now()), t('home.toast.snoozed')),
    postponeByDay: (task: Task) =>
      void snoozeTask(task, new Date(taskDate(task) ?? now()), t('home.toast.snoozedDay')),
  };
}
