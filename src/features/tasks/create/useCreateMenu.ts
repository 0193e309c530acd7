import type { HostInstance } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Task } from '@/data/records';
import { withEntry } from '@/data/state';
import { useTranslation } from '@/i18n';
import { measureMenuAnchor } from '@/ui/anchored-actions';
import { useAppAlert } from '@/ui/feedback';
import { entriesOfOwner, linkedKey } from '../rules/linked-entries';
import { TASK_NEST_LIMIT } from '../rules/nesting';
import { CREATE_ROOT_KEY } from '../rules/tree-rows';
import { openCreateRow } from '../store/create-openings';
import { isPresent } from '../store/present-id';
import { useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { useRemind } from '../useRemind';
import { activeChecklist, type CreateChoice, createMenuOptions } from './options';
import { useLinkedCreation } from './useLinkedCreation';

/** What can be made in the project, or below a task. */
export function useCreateChoices(task?: Task, depth = 0): CreateChoice[] {
  const { isTrash } = useTaskScreen();
  const project = useProject((view) => view.project);
  const owner = task ? String(task._id) : 'project';
  const hasDraft = useScreen(({ noteDraft }) => noteDraft?.owner === owner);
  const entries = entriesOfOwner(task ?? project).map(({ type }) => ({ type }));
  return createMenuOptions({
    task,
    depth,
    project,
    isTrash,
    entries: hasDraft ? [...entries, { type: 'note' }] : entries,
  });
}

/** Opens the "+" menu, and carries out what was chosen in it. */
export function useCreateMenu() {
  const context = useTaskScreen();
  const { screen } = context;
  const { t } = useTranslation();
  const alert = useAppAlert();
  const insets = useSafeAreaInsets();
  const { addLinkedResource } = useLinkedCreation();
  const remind = useRemind();
  const projectName = useProject(({ project }) => project?.name);

  function startTask(task: Task | undefined, depth: number) {
    if (!task) {
      screen.set({ searchOpen: false, searchQuery: '' });
      openCreateRow(screen, undefined, (id) => isPresent(context.data.getView(), id));
      context.list.current?.scrollToKey(CREATE_ROOT_KEY);
    } else if (depth >= TASK_NEST_LIMIT) {
      alert(
        t('tasksPage.subtaskLimit.title'),
        t('tasksPage.subtaskLimit.message', { count: TASK_NEST_LIMIT }),
      );
    } else {
      openCreateRow(screen, { task, depth });
      screen.set(({ expandedTaskIds }) => ({
        expandedTaskIds: withEntry(expandedTaskIds, String(task._id)),
      }));
    }
  }

  /** Unfolds the task's checklist, and the field for a new item in it. */
  function startItem(task: Task | undefined) {
    const item = activeChecklist(task);
    if (!task || !item) return addLinkedResource('checklist', task);
    const owner = String(task._id);
    const key = linkedKey(owner, { type: 'checklist', item });
    screen.set(({ expandedTaskIds, openLinkedKeys, checklistAddRequests }) => ({
      expandedTaskIds: withEntry(expandedTaskIds, owner),
      openLinkedKeys: withEntry(openLinkedKeys, key),
      checklistAddRequests: { ...checklistAddRequests, [key]: (checklistAddRequests[key] ?? 0) + 1 },
    }));
  }

  function runCreateChoice(choice: CreateChoice, task?: Task, depth = 0) {
    if (choice === 'task') startTask(task, depth);
    if (choice === 'link') screen.set({ linkTarget: task ?? null });
    if (choice === 'reminder') remind({ type: 'project', id: context.projectId, title: projectName });
    if (choice === 'checklistItem') startItem(task);
    if (choice === 'note' || choice === 'checklist') addLinkedResource(choice, task);
  }

  return {
    runCreateChoice,

    /** A single choice needs no menu, except a reminder: nobody expects its form behind a "+". */
    create(choices: CreateChoice[], anchor: HostInstance | null, task?: Task, depth = 0) {
      const [only, ...others] = choices;
      if (only && only !== 'reminder' && others.length === 0) return runCreateChoice(only, task, depth);
      measureMenuAnchor(anchor, choices.length, insets, (place) =>
        screen.set({ createMenuAnchor: { task, depth, ...(place ?? { top: insets.top + 64, right: 14 }) } }),
      );
    },
  };
}
