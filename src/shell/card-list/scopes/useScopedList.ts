import { type AppData, type AppDataFilter, hydrateAppDataCache, refreshAppData } from '@/data/app-data';
import { scopeKeyOf } from '@/data/app-data/scope';
import { noConnection } from '@/data/connection/exchange';
import type { Id } from '@/data/records';
import { cacheChecklists, cacheNotes } from '@/data/resource-caches';
import { useAppLanguage } from '@/i18n';
import { useAppAlert, userErrorMessage } from '@/ui/feedback';
import { useWorkspace } from '@/ui/workspace';
import { useListData } from '../useListData';
import { usePlacements } from '../usePlacements';
import { newestFirst, placedByHand } from './card-order';
import { LISTS, type Listed, type ListedType, recordsIn, type Scope } from './scopes';
import { usePin } from './usePin';

/** Names a record in one of the lists of its kind. */
export const placeKey = (scope: Scope, id: Id): string => `${scope}:${id}`;

type Options<T> = {
  /** The alert's title when there is nothing to show. */
  loadFailure: string;
  /** Which records of the list the screen is about, in their order. All, unless this says otherwise. */
  choose?: (records: readonly T[], data: AppData) => readonly T[];
  /** Records that only the search finds: the grid shows them elsewhere. */
  isHidden?: (record: T, data: AppData) => boolean;
  /** Also tells of a failure when the phone knows the list, but nothing in it. */
  tellsWhenEmpty?: boolean;
};

/** Each record by itself, with which its own screen opens. */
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

/** The records of one kind in one scope, in the order in which the user sees them, and the user's pin. */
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
  const records = data && choose ? choose(present, data) : present;
  const inGrid = data && isHidden ? records.filter((record) => !isHidden(record, data)) : records;
  // A project stands first in the archive and the trash too.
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
    /** Undefined until it is known. */
    pinnedId,
    togglePin,
    move: (moved: Listed[Type], target: Listed[Type]) => moveAmong(cards, moved, target),
  };
}
