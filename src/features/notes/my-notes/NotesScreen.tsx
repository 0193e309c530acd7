import { useRouter } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';
import { canDeleteResource, canEditResource, canShareResource } from '@/data/permissions';
import type { Id, Note } from '@/data/records';
import { tagged } from '@/data/resource-item';
import { ownerDisplayName } from '@/data/resource-owner';
import { CardShareSheet, SelectionShareSheet } from '@/features/sharing';
import { WorkspaceCreateTarget } from '@/features/workspaces';
import { useTranslation } from '@/i18n';
import { WorkspaceBottomNavigation } from '@/shell/bottom-navigation';
import {
  CardGrid,
  createStyles,
  OwnershipNotice,
  type Scope,
  ScopeHeader,
  type SelectionAction,
  useNotice,
  useSelectedKeys,
  useSelection,
} from '@/shell/card-list';
import { useAppTheme } from '@/ui/theme';
import { useAccessToken } from '@/ui/useAccessToken';
import { CardGridSkeleton, EmptyState } from '@/ui/widgets';
import { ListedNote } from './ListedNote';
import { NoteFinder } from './NoteFinder';
import { useNoteChanges } from './useNoteChanges';
import { useNoteList } from './useNoteList';

const EMPTY_ICONS = {
  active: 'document-text-outline',
  archive: 'archive-outline',
  trash: 'trash-outline',
} as const;

type Card = Note & { resourceType?: undefined };

/** Whoever selects a note may do everything with it that is offered for a selection. */
const canSelect = (note: Note): boolean =>
  canEditResource(note) && canDeleteResource(note) && canShareResource(note);

/** "/notes": the user's notes as cards; the active ones, the archive or the trash. */
export function NotesScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const { colors } = useAppTheme();
  const token = useAccessToken();
  const [scope, setScope] = useState<Scope>('active');
  const [openMenuId, setOpenMenuId] = useState<Id | null>(null);
  const [isSearching, setSearching] = useState(false);
  const [isChoosingPlace, setChoosingPlace] = useState(false);
  const [sharing, setSharing] = useState<Note | null>(null);
  const [isSharingSelection, setSharingSelection] = useState(false);
  const [notice, showNotice] = useNotice();
  const selection = useSelection();
  const selectedKeys = useSelectedKeys(selection);
  const list = useNoteList(scope);
  const changes = useNoteChanges(list);

  const isActive = scope === 'active';
  const users = list.data?.users ?? [];
  const selected = list.records.filter(({ _id }) => selectedKeys.has(String(_id)));
  const assign: SelectionAction = {
    key: 'assign',
    icon: 'person-add-outline',
    color: colors.primary,
    label: t('notesPage.assignCount', { count: selected.length }),
    onPress: () => setSharingSelection(true),
  };

  const open = ({ _id }: Note) =>
    router.push({ pathname: '/blank-note', params: { id: _id, ...(scope === 'trash' && { trash: '1' }) } });
  const hold = (note: Note) => {
    if (canSelect(note)) return selection.toggle(String(note._id));
    const name = ownerDisplayName(note, users, t('notesPage.contentOwner'));
    showNotice(t('notesPage.ownershipNotice', { name }));
  };
  const press = (note: Note) => {
    setOpenMenuId(null);
    if (!selection.isActive()) open(note);
    else if (canSelect(note)) selection.toggle(String(note._id));
  };

  return (
    <View style={createStyles(colors).container}>
      <ScopeHeader
        texts="notesPage"
        activeIcon="document-text"
        scope={scope}
        selection={selection}
        moreActions={isActive ? [assign] : []}
        onBulk={changes.bulk}
        onBeforeSidebar={selection.clear}
        onScope={(next) => {
          selection.clear();
          setScope(next);
        }}
      />
      {list.isWaiting ? (
        <CardGridSkeleton />
      ) : (
        <CardGrid<Card>
          key={scope}
          cards={list.cards as readonly Card[]}
          keyOf={({ _id }) => String(_id)}
          renderCard={(note) => (
            <ListedNote
              note={note}
              list={list}
              changes={changes}
              selection={selection}
              token={token}
              isMenuOpen={openMenuId === note._id}
              onMenu={(isOpen) => setOpenMenuId(isOpen ? note._id : null)}
              onPress={() => press(note)}
              onHold={() => hold(note)}
              onShare={() => setSharing(note)}
            />
          )}
          selection={selection}
          closeLabel={t('notesPage.accessibility.closeSelection')}
          room={164}
          sortable={isActive}
          onHold={hold}
          onMove={list.move}
          isRefreshing={list.isRefreshing}
          onRefresh={() => void list.refresh()}
          empty={<EmptyState icon={EMPTY_ICONS[scope]} text={t(`notesPage.empty.${scope}`)} />}
        />
      )}
      <OwnershipNotice text={notice} above={150} />
      <WorkspaceBottomNavigation
        collapseWorkspaces
        createLabel={t('notesPage.new')}
        onCreatePress={
          isActive
            ? () => {
                selection.clear();
                setChoosingPlace(true);
              }
            : undefined
        }
        actions={[
          {
            key: 'search',
            icon: 'search-outline',
            label: t('notesPage.search.action'),
            active: isSearching,
            onPress: () => setSearching(true),
          },
        ]}
      />
      <WorkspaceCreateTarget
        visible={isChoosingPlace}
        resourceType="note"
        onClose={() => setChoosingPlace(false)}
        onSelect={({ id }) => router.push({ pathname: '/blank-note', params: { workspaceId: id } })}
      />
      <CardShareSheet
        item={sharing && { ...sharing, resourceType: 'note' }}
        users={users}
        failureTitle={t('notesPage.errors.assignmentFailed')}
        reload={() => list.load()}
        onClose={() => setSharing(null)}
      />
      <SelectionShareSheet
        visible={isSharingSelection}
        items={tagged('note', selected)}
        users={users}
        failure={{
          title: t('notesPage.errors.bulkAssignmentFailed'),
          message: t('notesPage.errors.assignmentsNotSaved'),
        }}
        onDone={() => {
          selection.clear();
          void list.load({ isForced: true });
        }}
        onClose={() => setSharingSelection(false)}
      />
      <NoteFinder
        isOpen={isSearching}
        notes={list.records}
        onClose={() => setSearching(false)}
        onOpen={open}
      />
    </View>
  );
}
