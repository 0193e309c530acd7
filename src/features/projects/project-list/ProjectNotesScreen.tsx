import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { canAssignResource } from '@/data/permissions';
import type { Id, Project } from '@/data/records';
import { CardPage, type PageKind, useCardPage } from '@/features/card-page';
import type { Scope } from '@/shell/card-list';
import type { SortableCardListHandle } from '@/ui/masonry';
import { useCreateProject } from '../create-card';
import { ProjectFinder } from './ProjectFinder';
import { ProjectGrid } from './ProjectGrid';
import { useProjectChanges } from './useProjectChanges';
import { useProjectList } from './useProjectList';

const PROJECTS: PageKind<Project> = {
  type: 'project',
  texts: 'projectNotesPage',
  icon: 'folder',
  keys: {
    assignSelected: 'projectNotesPage.assignProject',
    assignFailed: 'projectNotesPage.errors.assignmentFailed',
  },
  noticeAbove: 146,
  mayShare: canAssignResource,
};

/** All projects side by side: the active ones, the archive or the trash. */
export function ProjectNotesScreen() {
  const router = useRouter();
  const grid = useRef<SortableCardListHandle>(null);
  const [scope, setScope] = useState<Scope>('active');
  const [isSearching, setIsSearching] = useState(false);
  const [newProjectIn, setNewProjectIn] = useState<Id | null>(null);
  const list = useProjectList(scope);
  const changes = useProjectChanges(list);
  const createProject = useCreateProject(() => setNewProjectIn(null));
  const users = list.data?.users ?? [];
  const open = ({ _id, name = '' }: Project) => {
    // In the trash everything is only for reading.
    const params = { id: String(_id), name, ...(scope === 'trash' && { trash: '1' }) };
    router.push({ pathname: '/tasks/[id]', params });
  };
  const page = useCardPage(PROJECTS, { users, onOpen: open });
  const nameProjectIn = (workspaceId: Id) => {
    setNewProjectIn(workspaceId);
    requestAnimationFrame(() => grid.current?.scrollToOffset({ offset: 0, animated: true }));
  };

  return (
    <CardPage
      kind={PROJECTS}
      page={page}
      scope={scope}
      onScope={(next) => {
        setNewProjectIn(null);
        setScope(next);
      }}
      list={list}
      users={users}
      onBulk={changes.bulk}
      onCreate={nameProjectIn}
      isSearching={isSearching}
      onSearch={() => setIsSearching(true)}
      onTidy={() => setNewProjectIn(null)}
    >
      <ProjectGrid
        ref={grid}
        scope={scope}
        list={list}
        changes={changes}
        selection={page.selection}
        onPress={page.press}
        onHold={page.handleLongPress}
        onShare={page.share}
        newProjectIn={newProjectIn}
        onCreate={(name) => createProject(name, newProjectIn ?? '')}
        onCancelCreate={() => setNewProjectIn(null)}
      />
      <ProjectFinder isOpen={isSearching} list={list} onClose={() => setIsSearching(false)} onOpen={open} />
    </CardPage>
  );
}
