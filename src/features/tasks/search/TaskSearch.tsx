/*
 * The open flag and the query live in the screen's state, so typing writes there and comes back as
 * a new query for the list. The tasks and people of the project are turned into searchable texts,
 * which are then filtered by that query.
 */
import type { Task } from '@/data/records';
import { useTranslation } from '@/i18n';
import { ProjectSearch } from '@/shell/project-search';
import { useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { focusTask } from '../tree/open-branches';
import { searchableTasks, searchTasks } from './results';

/**
 * One shared list, so that the selector below returns the same reference while the search is
 * closed.
 */
const NONE: readonly Task[] = [];

/** Finds a task of the project and shows it in the tree. */
export function TaskSearch({ projectTitle }: { projectTitle: string }) {
  const { t } = useTranslation();
  const context = useTaskScreen();
  const { screen, projectId } = context;
  const visible = useScreen((state) => state.searchOpen);
  const query = useScreen((state) => state.searchQuery);
  const directory = useScreen((state) => state.directoryUsers);
  // A closed search needn't render again when tasks change.
  const tasks = useProject(({ index }) => (visible ? index.tasks : NONE));
  const projectAssignees = useProject(({ project }) => project?.assignees);
  const texts = {
    untitled: t('tasksPage.untitledTask'),
    project: projectTitle || t('tasksPage.labels.note'),
    task: t('tasksPage.labels.task'),
    subtask: t('tasksPage.labels.subtask'),
  };
  // While the search is closed there are no tasks here, so no texts are built.
  const searchable = searchableTasks({ tasks, projectId, projectAssignees, directory, texts });
  // The query is emptied too, so the next search starts afresh.
  const close = () => screen.set({ searchOpen: false, searchQuery: '' });
  return (
    <ProjectSearch
      visible={visible}
      query={query}
      results={searchTasks(query, searchable)}
      placeholder={t('tasksPage.search.placeholder')}
      prompt={t('tasksPage.search.prompt')}
      onChangeQuery={(searchQuery) => screen.set({ searchQuery })}
      onClose={close}
      onSelect={({ id }) => {
        close();
        focusTask(context, id);
      }}
    />
  );
}
