import { useRouter } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';
import { canAssignResource, canDeleteResource, canEditResource } from '@/data/permissions';
import type { Checklist, Id } from '@/data/records';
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
import { ChecklistFinder } from './ChecklistFinder';
import { ListedChecklist } from './ListedChecklist';
import { useChecklistChanges } from './useChecklistChanges';
import { useChecklistList } from './useChecklistList';

const EMPTY_ICONS = {
  active: 'checkbox-outline',
  archive: 'archive-outline',
  trash: 'trash-outline',
} as const;

type Card = Checklist & { resourceType?: undefined };

/** Whoever selects a checklist may do everything with it that is offered for a selection. */
const canSelect = (checklist: Checklist): boolean =>
  canEditResource(checklist) && canDeleteResource(checklist) && canAssignResource(checklist);

/** "/checklists": the user's checklists as cards; the active ones, the archive or the trash. */
export function ChecklistsScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const { colors } = useAppTheme();
  const token = useAccessToken();
  const [scope, setScope] = useState<Scope>('active');
  const [openMenuId, setOpenMenuId] = useState<Id | null>(null);
  const [isSearching, setSearching] = useState(false);
  const [isChoosingPlace, setChoosingPlace] = useState(false);
  const [sharing, setSharing] = useState<Checklist | null>(null);
  const [isSharingSelection, setSharingSelection] = useState(false);
  const [notice, showNotice] = useNotice();
  const selection = useSelection();
  const selectedKeys = useSelectedKeys(selection);
  const list = useChecklistList(scope);
  const changes = useChecklistChanges(list);

  const isActive = scope === 'active';
  const users = list.data?.users ?? [];
  const selected = list.records.filter(({ _id }) => selectedKeys.has(String(_id)));
  const assign: SelectionAction = {
    key: 'assign',
    icon: 'person-add-outline',
    color: colors.primary,
    label: t('checklists.assignTitle', { count: selected.length }),
    onPress: () => setSharingSelection(true),
  };

  const open = ({ _id }: Checklist) =>
    router.push({ pathname: '/checklist', params: { id: _id, ...(scope === 'trash' && { trash: '1' }) } });
  const hold = (checklist: Checklist) => {
    if (canSelect(checklist)) return selection.toggle(String(checklist._id));
    const name = ownerDisplayName(checklist, users, t('checklists.contentOwner'));
    showNotice(t('checklists.ownershipNotice', { name }));
  };
  const press = (checklist: Checklist) => {
    setOpenMenuId(null);
    if (!selection.isActive()) open(checklist);
    else if (canSelect(checklist)) selection.toggle(String(checklist._id));
  };

  return (
    <View style={createStyles(colors).container}>
      <ScopeHeader
        texts="checklists"
        activeIcon="checkbox"
        scope={scope}
        selection={selection}
        moreActions={isActive ? [assign] : []}
        onBulk={changes.bulk}
        onBeforeSidebar={selection.clear}
        onScope={(next) => {
          selection.clear();
          setScope(next === scope ? 'active' : next);
        }}
      />
      {list.isWaiting ? (
        <CardGridSkeleton />
      ) : (
        <CardGrid<Card>
          key={scope}
          cards={list.cards as readonly Card[]}
          keyOf={({ _id }) => String(_id)}
          renderCard={(checklist) => (
            <ListedChecklist
              checklist={checklist}
              list={list}
              changes={changes}
              selection={selection}
              token={token}
              isMenuOpen={openMenuId === checklist._id}
              onMenu={(isOpen) => setOpenMenuId(isOpen ? checklist._id : null)}
              onPress={() => press(checklist)}
              onHold={() => hold(checklist)}
              onShare={() => setSharing(checklist)}
            />
          )}
          selection={selection}
          closeLabel={t('checklists.accessibility.closeSelection')}
          room={164}
          sortable={isActive}
          onHold={hold}
          onMove={list.move}
          isRefreshing={list.isRefreshing}
          onRefresh={() => void list.refresh()}
          empty={<EmptyState icon={EMPTY_ICONS[scope]} text={t(`checklists.empty.${scope}`)} />}
        />
      )}
      <OwnershipNotice text={notice} above={150} />
      <WorkspaceBottomNavigation
        collapseWorkspaces
        createLabel={t('checklists.new')}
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
            label: t('checklists.search.action'),
            active: isSearching,
            onPress: () => setSearching(true),
          },
        ]}
      />
      <WorkspaceCreateTarget
        visible={isChoosingPlace}
        resourceType="checklist"
        onClose={() => setChoosingPlace(false)}
        onSelect={({ id }) => router.push({ pathname: '/checklist', params: { workspaceId: id } })}
      />
      <CardShareSheet
        item={sharing && { ...sharing, resourceType: 'checklist' }}
        users={users}
        failureTitle={t('checklists.errors.bulkAssignmentFailed')}
        reload={() => list.load()}
        onClose={() => setSharing(null)}
      />
      <SelectionShareSheet
        visible={isSharingSelection}
        items={tagged('checklist', selected)}
        users={users}
        failure={{
          title: t('checklists.errors.bulkAssignmentFailed'),
          message: t('checklists.errors.assignmentsNotSaved'),
        }}
        onDone={() => {
          selection.clear();
          void list.load({ isForced: true });
        }}
        onClose={() => setSharingSelection(false)}
      />
      <ChecklistFinder
        isOpen={isSearching}
        checklists={list.records}
        onClose={() => setSearching(false)}
        onOpen={open}
      />
    </View>
  );
}
