import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import type { Id, Project } from '@/data/records';
import { tagged } from '@/data/resource-item';
import { ownerDisplayName } from '@/data/resource-owner';
import { CardShareSheet, SelectionShareSheet } from '@/features/sharing';
import { WorkspaceCreateTarget } from '@/features/workspaces';
import { useTranslation } from '@/i18n';
import { WorkspaceBottomNavigation } from '@/shell/bottom-navigation';
import {
  createStyles,
  OwnershipNotice,
  type Scope,
  ScopeHeader,
  type SelectionAction,
  useNotice,
  useSelectedKeys,
  useSelection,
} from '@/shell/card-list';
import type { SortableCardListHandle } from '@/ui/masonry';
import { useAppTheme } from '@/ui/theme';
import { useCreateProject } from '../create-card';
import { canSelect } from './ListedProject';
import { ProjectFinder } from './ProjectFinder';
import { ProjectGrid } from './ProjectGrid';
import { useProjectChanges } from './useProjectChanges';
import { useProjectList } from './useProjectList';

/** All projects side by side: the active ones, the archive or the trash. */
export function ProjectNotesScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const { colors } = useAppTheme();
  const grid = useRef<SortableCardListHandle>(null);
  const [scope, setScope] = useState<Scope>('active');
  const [isSearching, setIsSearching] = useState(false);
  const [isChoosingPlace, setIsChoosingPlace] = useState(false);
  const [newProjectIn, setNewProjectIn] = useState<Id | null>(null);
  const [notice, showNotice] = useNotice();
  const [sharing, setSharing] = useState<Project | null>(null);
  const [isSharingSelection, setIsSharingSelection] = useState(false);
  const selection = useSelection();
  const selectedKeys = useSelectedKeys(selection);
  const list = useProjectList(scope);
  const changes = useProjectChanges(list);
  const createProject = useCreateProject(() => setNewProjectIn(null));

  const users = list.data?.users ?? [];
  const selected = list.records.filter(({ _id }) => selectedKeys.has(String(_id)));
  const reload = () => list.load({ isForced: true });
  const assign: SelectionAction = {
    key: 'assign',
    icon: 'person-add-outline',
    color: colors.primary,
    label: t('projectNotesPage.assignProject'),
    onPress: () => setIsSharingSelection(true),
  };

  const tidy = () => {
    selection.clear();
    setNewProjectIn(null);
  };
  const open = ({ _id, name = '' }: Project) => {
    // In the trash everything is only for reading.
    const params = { id: String(_id), name, ...(scope === 'trash' && { trash: '1' }) };
    router.push({ pathname: '/tasks/[id]', params });
  };
  const hold = (project: Project) => {
    if (canSelect(project)) return selection.toggle(String(project._id));
    const name = ownerDisplayName(project, list.data?.users ?? [], t('projectNotesPage.contentOwner'));
    showNotice(t('projectNotesPage.ownershipNotice', { name }));
  };
  const press = (project: Project) => {
    if (!selection.isActive()) open(project);
    else if (canSelect(project)) selection.toggle(String(project._id));
  };
  const nameProjectIn = (workspaceId: Id) => {
    setNewProjectIn(workspaceId);
    requestAnimationFrame(() => grid.current?.scrollToOffset({ offset: 0, animated: true }));
  };

  return (
    <View style={createStyles(colors).container}>
      <ScopeHeader
        texts="projectNotesPage"
        activeIcon="folder"
        scope={scope}
        selection={selection}
        moreActions={scope === 'active' ? [assign] : []}
        onBulk={changes.bulk}
        onBeforeSidebar={tidy}
        onScope={(next) => {
          tidy();
          setScope(next);
        }}
      />
      <ProjectGrid
        ref={grid}
        scope={scope}
        list={list}
        changes={changes}
        selection={selection}
        onPress={press}
        onHold={hold}
        onShare={setSharing}
        isNaming={newProjectIn !== null}
        onCreate={(name) => createProject(name, newProjectIn ?? '')}
        onCancelCreate={() => setNewProjectIn(null)}
      />
      <OwnershipNotice text={notice} above={146} />
      <WorkspaceBottomNavigation
        collapseWorkspaces
        createLabel={t('projectNotesPage.new')}
        onCreatePress={
          scope === 'active'
            ? () => {
                selection.clear();
                setIsChoosingPlace(true);
              }
            : undefined
        }
        actions={[
          {
            key: 'search',
            icon: 'search-outline',
            label: t('projectNotesPage.search.action'),
            active: isSearching,
            onPress: () => setIsSearching(true),
          },
        ]}
      />
      <WorkspaceCreateTarget
        visible={isChoosingPlace}
        resourceType="project"
        onClose={() => setIsChoosingPlace(false)}
        onSelect={({ id }) => nameProjectIn(id)}
      />
      <CardShareSheet
        item={sharing && { ...sharing, resourceType: 'project' }}
        users={users}
        failureTitle={t('projectNotesPage.errors.assignmentFailed')}
        reload={reload}
        onClose={() => setSharing(null)}
      />
      <SelectionShareSheet
        visible={isSharingSelection}
        items={tagged('project', selected)}
        users={users}
        failure={{
          title: t('projectNotesPage.errors.bulkAssignmentFailed'),
          message: t('projectNotesPage.errors.assignmentsNotSaved'),
        }}
        onDone={() => {
          selection.clear();
          void reload();
        }}
        onClose={() => setIsSharingSelection(false)}
      />
      <ProjectFinder isOpen={isSearching} list={list} onClose={() => setIsSearching(false)} onOpen={open} />
    </View>
  );
}
