import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import type { Id, Person } from '@/data/records';
import type { ResourceItem } from '@/data/resource-item';
import { getWorkspaceState, subscribeWorkspaces } from '@/data/workspaces';
import { filterIdentity } from '@/data/workspaces/filters';
import { CardShareSheet, SelectionShareSheet } from '@/features/sharing';
import { WorkspaceCreateTarget } from '@/features/workspaces';
import { useTranslation } from '@/i18n';
import { WorkspaceBottomNavigation } from '@/shell/bottom-navigation';
import {
  createStyles,
  OwnershipNotice,
  type Scope,
  ScopeHeader,
  type Selection,
  useSelectedKeys,
} from '@/shell/card-list';
import { useStore } from '@/ui/hooks/useStore';
import { useAppTheme } from '@/ui/theme';
import type { Listed, PageKind } from './page-kind';
import type { CardPageState } from './useCardPage';

type Props<T extends Listed> = {
  kind: PageKind<T>;
  page: CardPageState<T>;
  scope: Scope;
  onScope: (scope: Scope) => void;
  list: { records: readonly T[]; load: (options?: { isForced?: boolean }) => unknown };
  users: Person[];
  onBulk: (step: 'put' | 'throwAway', selection: Selection) => void;
  /** Called with the workspace that the user has chosen for a new record. */
  onCreate: (workspaceId: Id) => void;
  isSearching: boolean;
  onSearch: () => void;
  /** Closes what was begun in the grid. The selection is cleared here. */
  onTidy?: () => void;
  /** The cards and the search. */
  children: ReactNode;
};

const WORKSPACES = { get: getWorkspaceState, subscribe: subscribeWorkspaces };

/** Everything around the cards of a list with an archive and a trash, such as its header and bottom bar. */
export function CardPage<T extends Listed>({ kind, page, scope, list, users, children, ...on }: Props<T>) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [isChoosingPlace, setChoosingPlace] = useState(false);
  const [isSharingSelection, setSharingSelection] = useState(false);
  const { selection } = page;
  const selectedKeys = useSelectedKeys(selection);
  const selected = list.records.filter(({ _id }) => selectedKeys.has(String(_id)));
  const isActive = scope === 'active';
  const itemOf = (record: T) => ({ ...record, resourceType: kind.type }) as ResourceItem;
  const reload = () => list.load({ isForced: true });

  const assign = {
    key: 'assign',
    icon: 'person-add-outline',
    color: colors.primary,
    label: t(kind.keys.assignSelected, { count: selected.length }),
    onPress: async () => {
      if (await page.permitsSharing(selected)) setSharingSelection(true);
    },
  } as const;
  const create = () => {
    selection.clear();
    setChoosingPlace(true);
  };
  const tidy = () => {
    selection.clear();
    on.onTidy?.();
  };

  const workspace = useStore(WORKSPACES, ({ chosen }) => filterIdentity(chosen));
  const leaveWorkspace = useEffectEvent(tidy);
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was begun in one workspace ends with it
  useEffect(() => leaveWorkspace(), [workspace]);

  return (
    <View style={createStyles(colors).container}>
      <ScopeHeader
        texts={kind.texts}
        activeIcon={kind.icon}
        scope={scope}
        selection={selection}
        moreActions={isActive ? [assign] : []}
        onBulk={on.onBulk}
        onBeforeSidebar={tidy}
        onScope={(next) => {
          selection.clear();
          on.onScope(next);
        }}
      />
      {children}
      <OwnershipNotice text={page.notice} above={kind.noticeAbove} />
      <WorkspaceBottomNavigation
        collapseWorkspaces
        createLabel={t(`${kind.texts}.new`)}
        onCreatePress={isActive ? create : undefined}
        actions={[
          {
            key: 'search',
            icon: 'search-outline',
            label: t(`${kind.texts}.search.action`),
            active: on.isSearching,
            onPress: on.onSearch,
          },
        ]}
      />
      <WorkspaceCreateTarget
        visible={isChoosingPlace}
        resourceType={kind.type}
        onClose={() => setChoosingPlace(false)}
        onSelect={({ id }) => on.onCreate(id)}
      />
      <CardShareSheet
        item={page.sharing && itemOf(page.sharing)}
        users={users}
        failureTitle={t(kind.keys.assignFailed)}
        reload={reload}
        onClose={page.endSharing}
      />
      <SelectionShareSheet
        visible={isSharingSelection}
        items={selected.map(itemOf)}
        users={users}
        failure={{
          title: t(`${kind.texts}.errors.bulkAssignmentFailed`),
          message: t(`${kind.texts}.errors.assignmentsNotSaved`),
        }}
        onDone={() => {
          selection.clear();
          void reload();
        }}
        onClose={() => setSharingSelection(false)}
      />
    </View>
  );
}
