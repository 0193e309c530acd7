import { useState } from 'react';
import { mayNeedPin } from '@/data/project-lock';
import type { Project } from '@/data/records';
import { lowerIn, useAppLanguage, useTranslation } from '@/i18n';
import { ProjectSearch } from '@/shell/project-search';
import { useProjectLock } from '@/ui/project-lock';
import { findProjects } from './rules/find-projects';
import type { ProjectList } from './useProjectList';

type Props = {
  isOpen: boolean;
  list: ProjectList;
  onClose: () => void;
  onOpen: (project: Project) => void;
};

export function ProjectFinder({ isOpen, list, onClose, onOpen }: Props) {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const lock = useProjectLock();
  const [query, setQuery] = useState('');
  const close = () => {
    setQuery('');
    onClose();
  };
  const found = findProjects(list.newest, {
    query,
    lower: (text) => lowerIn(language, text),
    // A project behind its PIN is found only by its name.
    titlesOf: (id) =>
      mayNeedPin(lock, id)
        ? []
        : (list.data?.tasksByProject[id] ?? []).map(
            ({ title }) => title || t('projectNotesPage.untitledTask'),
          ),
  });
  return (
    <ProjectSearch
      visible={isOpen}
      query={query}
      results={found.map((project) => ({
        type: 'project' as const,
        id: project._id,
        projectId: project._id,
        title: project.name || t('projectNotesPage.untitledProject'),
        project,
      }))}
      placeholder={t('projectNotesPage.search.placeholder')}
      prompt={t('projectNotesPage.search.prompt')}
      onChangeQuery={setQuery}
      onClose={close}
      onSelect={({ project }) => {
        close();
        onOpen(project);
      }}
    />
  );
}
