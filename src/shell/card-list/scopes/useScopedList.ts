import { type AppData, type AppDataFilter, hydrateAppDataCache, refreshAppData } from '@/data/app-data';
import { scopeKeyOf } from '@/data/app-data/scope';
import { noConnection } from '@/data/connection/exchange';
import { referenceId } from '@/data/identity';
import type { Id, Note } from '@/data/records';
import { cacheChecklists, cacheNotes } from '@/data/resource-caches';
import { useAppLanguage } from '@/i18n';
import { useAppAlert, userErrorMessage } from '@/ui/feedback';
import { useIsBehindPin } from '@/ui/project-lock';
import { useWorkspace } from '@/ui/workspace';
import { useListData } from '../useListData';
import { usePlacements } from '../usePlacements';
import { newestFirst, placedByHand } from './card-order';
import { LISTS, type Listed, type ListedType, recordsIn, type Scope } from './scopes';
import { usePin } from './usePin';

/** The key of a record in one of the three lists of its type. */
export const placeKey = (scope: Scope, id: Id): string => `${scope}:${id}`;

type Options<T> = {
  /** The title of the alert if loading fails and there is nothing to show. */
  loadFailure: string;
  /** Picks the records that the screen is about. By default all of them. */
  choose?: (records: readonly T[], data: AppData) => readonly T[];
  /** Whether the grid leaves a record out. The search finds it all the same. */
  isHidden?: (record: T, data: AppData) => boolean;
  /** Also reports a failure if the stored list is empty. */
  tellsWhenEmpty?: boolean;
};

/** Stores each record by itself too: its own screen opens with that copy. */
const KEEP = {
  checklist: ({ checklists }: AppData) => cacheChecklists(checklists),
  note: ({ notes }: AppData) => cacheNotes(notes),
};

const readAs = (type: ListedType, scope: Scope) => async (filter: AppDataFilter, isForced: boolean) => {
  const stored = await hydrateAppDataCache(filter);
  const data = await refreshAppData({
    filter,
    dataType: scope === 'active' ? LISTS[type].active : scope,
    force: isForced || recordsIn(stored, type, scope).length === 0,
  });
  if (!data) throw noConnection();
  if (scope === 'active' && type !== 'project') KEEP[type](data);
  return { data };
};

/** The active, archived or trashed records of one kind, in the order that the user sees, and the user's pin. */
export function useScopedList<Type extends ListedType>(
  type: Type,
  scope: Scope,
  { loadFailure, choose, isHidden, tellsWhenEmpty = false }: Options<Listed[Type]>,
) {
  const { language } = useAppLanguage();
  const { apiFilter } = useWorkspace();
  const showAlert = useAppAlert();
  const list = useListData({
    filter: apiFilter,
    read: readAs(type, scope),
    hasCards: tellsWhenEmpty ? (copy) => recordsIn(copy, type, scope).length > 0 : undefined,
    readFor: `${scopeKeyOf(apiFilter)} ${scope} ${language}`,
    onFailure: (error) => showAlert(loadFailure, userErrorMessage(error)),
  });
  const { data, away } = list;
  const { pinnedId, togglePin } = usePin(type);
  const { placements, moveAmong } = usePlacements(LISTS[type].active, data);

  const present = recordsIn(data, type, scope).filter(({ _id }) => !away.has(placeKey(scope, _id)));
  const chosen = data && choose ? choose(present, data) : present;
  // What lies in a project behind its PIN is left out. A project lies in none, so its own card stays.
  const placeOf = (record: Listed[Type]) => referenceId((record as Note).projectId);
  const isBehindPin = useIsBehindPin();
  const records = chosen.filter((record) => !isBehindPin({ projectId: placeOf(record) }));
  const inGrid = data && isHidden ? records.filter((record) => !isHidden(record, data)) : records;
  // A pinned project comes first in the archive and the trash too.
  const pin = scope === 'active' || type === 'project' ? (pinnedId ?? null) : null;
  const newest = newestFirst(inGrid, pin);
  const cards = scope === 'active' ? placedByHand(newest, placements, pin) : newest;
  return {
    ...list,
    scope,
    isWaiting: pinnedId === undefined || (list.isLoading && cards.length === 0),
    /** Everything that the search looks through. */
    records,
    cards,
    /** The projects of archived and deleted notes and checklists, also while their PIN hides these. */
    projectIds: scope === 'active' ? [] : chosen.map(placeOf),
    isPartHidden: scope !== 'active' && records.length < chosen.length,
    /** Undefined until it is known. */
    pinnedId,
    togglePin,
    move: (moved: Listed[Type], target: Listed[Type]) => moveAmong(cards, moved, target),
  };
}
