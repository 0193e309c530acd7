import { useRouter } from 'expo-router';
import { useState } from 'react';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { CardGrid, type Scope } from '@/shell/card-list';
import { useAccessToken } from '@/ui/hooks/useAccessToken';
import { LockedContent } from '@/ui/project-lock';
import { CardGridSkeleton, EmptyState } from '@/ui/widgets';
import { CardPage } from './CardPage';
import { useCardPage } from './useCardPage';
import { WrittenCard } from './WrittenCard';
import { WrittenFinder } from './WrittenFinder';
import type { NoteOrChecklist, WrittenChanges, WrittenKind, WrittenList } from './written-kind';

type Props<T extends NoteOrChecklist> = {
  kind: WrittenKind<T>;
  scope: Scope;
  onScope: (scope: Scope) => void;
  list: WrittenList<T>;
  changes: WrittenChanges<T>;
};

/** The user's notes or checklists as cards: the active ones, the archive or the trash. */
export function WrittenPage<T extends NoteOrChecklist>({ kind, scope, onScope, list, changes }: Props<T>) {
  type Card = T & { resourceType?: undefined };
  const { t } = useTranslation();
  const router = useRouter();
  const token = useAccessToken();
  const [openMenuId, setOpenMenuId] = useState<Id | null>(null);
  const [isSearching, setSearching] = useState(false);
  const users = list.data?.users ?? [];
  const { pathname } = kind;
  const open = ({ _id }: T) =>
    router.push({ pathname, params: { id: _id, ...(scope === 'trash' && { trash: '1' }) } });
  const page = useCardPage(kind, { users, onOpen: open });
  const emptyText = t(list.data ? `${kind.texts}.empty.${scope}` : `${kind.texts}.errors.loadFailed`);
  const emptyIcon = scope === 'active' ? kind.emptyIcon : (`${scope}-outline` as const);

  return (
    <CardPage
      kind={kind}
      page={page}
      scope={scope}
      onScope={onScope}
      list={list}
      users={users}
      onBulk={changes.bulk}
      onCreate={(workspaceId) => router.push({ pathname, params: { workspaceId } })}
      isSearching={isSearching}
      onSearch={() => setSearching(true)}
    >
      <LockedContent projectIds={list.projectIds} />
      {list.isWaiting ? (
        <CardGridSkeleton />
      ) : (
        <CardGrid<Card>
          key={scope}
          cards={list.cards as readonly Card[]}
          keyOf={({ _id }) => String(_id)}
          renderCard={(item) => (
            <WrittenCard
              kind={kind}
              item={item as T}
              list={list}
              changes={changes}
              selection={page.selection}
              token={token}
              isMenuOpen={openMenuId === item._id}
              onMenu={(isOpen) => setOpenMenuId(isOpen ? item._id : null)}
              onPress={() => {
                setOpenMenuId(null);
                page.press(item);
              }}
              onHold={() => page.handleLongPress(item)}
              onShare={() => page.share(item)}
            />
          )}
          selection={page.selection}
          closeLabel={t(`${kind.texts}.accessibility.closeSelection`)}
          roomAbove={8}
          room={164}
          sortable={scope === 'active'}
          onHold={page.handleLongPress}
          onMove={list.move}
          isRefreshing={list.isRefreshing}
          onRefresh={() => void list.refresh()}
          empty={
            <EmptyState
              icon={emptyIcon}
              text={list.isPartHidden ? '' : emptyText}
              maxWidth={kind.emptyWidth}
            />
          }
        />
      )}
      <WrittenFinder
        kind={kind}
        items={list.records}
        isOpen={isSearching}
        onClose={() => setSearching(false)}
        onOpen={open}
      />
    </CardPage>
  );
}
