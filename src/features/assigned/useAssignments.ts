import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { type AssignedItem, type AssignmentPage, api } from '@/data/api';
import { type AppData, hydrateAppDataCache, markDataValidated, refreshAppData } from '@/data/app-data';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { hadNoConnection } from '@/data/connection/failure';
import { getToken, getUser } from '@/data/session';
import { useReadAgain } from '@/ui/hooks/useReadAgain';
import { useIsBehindPin } from '@/ui/project-lock';
import { useWorkspace } from '@/ui/workspace';
import { type AssignedType, assignedItemsFromData } from './rules/from-cache';
import { type AssignedScope, factsOf, isActiveAssignment, isInScope, keyOf, mergeUnique } from './rules/item';
import { type DirectoryEntry, mergePeople } from './rules/owner';

const PAGE_SIZE = 20;
const NO_PAGES = { page: 1, pages: 0 };

type Progress = 'loading' | 'refreshing' | 'loadingMore';
type List = {
  items: readonly AssignedItem[];
  pagination: Pick<AssignmentPage['pagination'], 'page' | 'pages'>;
  progress: Progress | null;
  /** Why the latest request failed; null if it didn't. */
  failure: unknown;
};
type Stored = { data: AppData | null; people: readonly DirectoryEntry[]; token: string | null };

/** What others share with the user: first from the stored copy, then page by page from the server. */
export function useAssignments() {
  const { apiFilter } = useWorkspace();
  const isFocused = useIsFocused();
  const isBehindPin = useIsBehindPin();
  const [type, setType] = useState<AssignedType>('all');
  const [list, setList] = useState<List>({
    items: [],
    pagination: NO_PAGES,
    progress: 'loading',
    failure: null,
  });
  const [stored, setStored] = useState<Stored>({ data: null, people: [], token: null });
  const [visits] = useState(onlyLatest);
  const [loads] = useState(onlyLatest);

  const workspaceId = apiFilter.workspaceId || apiFilter.scopeWorkspaceId || undefined;
  const scope: AssignedScope = { workspaceId, personalOnly: apiFilter.access === 'personal' && !workspaceId };

  async function loadAssignments({
    page = 1,
    progress = null,
  }: {
    page?: number;
    progress?: Progress | null;
  } = {}) {
    const isWanted = loads.begin();
    setList((old) => ({ ...old, progress, failure: null }));
    try {
      const answer = await api.getAssignments({ type, workspaceId, page, limit: PAGE_SIZE });
      if (!isWanted()) return;
      const fresh = (answer.items ?? []).filter(
        (item) => isActiveAssignment(factsOf(item)) && isInScope(factsOf(item), scope),
      );
      setStored((old) => ({ ...old, people: mergePeople(old.people, answer.users) }));
      setList((old) => ({
        items: page > 1 ? mergeUnique(old.items, fresh) : mergeUnique(fresh),
        pagination: answer.pagination ?? { page, pages: 0 },
        progress: null,
        failure: null,
      }));
      if (page === 1) markDataValidated('assigned', apiFilter);
    } catch (failure) {
      if (isWanted()) setList((old) => ({ ...old, progress: null, failure }));
    }
  }

  const open = useEffectEvent(async (isWanted: () => boolean) => {
    const [token, user] = await Promise.all([getToken(), getUser()]);
    const data = await hydrateAppDataCache(apiFilter, { allowStale: true }).catch(() => null);
    if (!isWanted()) return;
    setStored({ data, people: data?.users ?? [], token });
    if (data) {
      const items = mergeUnique(assignedItemsFromData(data, { ...scope, type, user }));
      setList((old) => ({ ...old, items, pagination: NO_PAGES, progress: null }));
    }
    refreshAppData({ force: !data, filter: apiFilter, dataType: 'assigned' }).then(
      (fresh) => {
        if (!fresh || !isWanted()) return;
        setStored((old) => ({ ...old, data: fresh, people: mergePeople(old.people, fresh.users) }));
      },
      () => undefined,
    );
    await loadAssignments({ progress: data ? null : 'loading' });
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: another type or scope is another list.
  useEffect(() => {
    if (!isFocused) return;
    void open(visits.begin());
    return () => {
      visits.drop();
      loads.drop();
    };
  }, [isFocused, type, workspaceId, apiFilter.access]);

  const { items, pagination, progress, failure } = list;
  const isCutOff = failure !== null && hadNoConnection(failure);
  // Whoever has scrolled on keeps their place: reading again leaves only the first page.
  const keepsUp = isFocused && pagination.page === 1;
  useReadAgain(isFocused && failure, () => void loadAssignments(), keepsUp);

  return {
    ...stored,
    items: items.filter((item) => !isBehindPin(factsOf(item))),
    type,
    workspaceId,
    progress,
    /** Null without a connection, if there is a stored copy to show. */
    failure: isCutOff && stored.data ? null : failure,
    changeTab(next: AssignedType) {
      if (next === type) return;
      loads.drop();
      setList({ items: [], pagination: NO_PAGES, progress: 'loading', failure: null });
      setType(next);
    },
    loadMore() {
      if (!progress && pagination.page < pagination.pages)
        void loadAssignments({ page: pagination.page + 1, progress: 'loadingMore' });
    },
    /** Loads the list again. Call it after a change to one of its items. */
    reload: () => loadAssignments(),
    refresh: () => void loadAssignments({ progress: 'refreshing' }),
    /** Call after an item was moved to the trash. It disappears at once, then the list is read again. */
    dropped(item: AssignedItem) {
      setList((old) => ({ ...old, items: old.items.filter((other) => keyOf(other) !== keyOf(item)) }));
      void loadAssignments();
    },
  };
}
