import { patchCachedItem, upsertCachedEntity } from '@/data/app-data';
import { createLayers } from '@/data/layers';
import { savedValues } from '@/data/offline';
import type { Checklist, Id } from '@/data/records';
import { cacheChecklist } from '@/data/resource-caches';
import { createState } from '@/data/state';
import type { ShownItem } from '../rules/item';
import { keepSameItems, type ListData, NO_DATA } from '../rules/list-data';
import { doneLast, inStoredOrder, type OwnOrder, orderKeyOf } from '../rules/order';
import { type ListView, ON_SCREEN } from './views';

/** What belongs to an open list apart from its data. */
export type ListState = {
  /** Null until the checklist is saved. */
  id: Id | null;
  /** Opened from the trash: nothing can be changed. */
  isTrash: boolean;
  phase: 'loading' | 'ready' | 'failed' | 'gone';
  /** The name of a checklist that isn't saved yet. */
  name: string;
  /** The order of the items on this device, by `orderKeyOf`. */
  order: readonly string[];
  /** Items that were ticked a moment ago. */
  justTicked: ReadonlySet<string>;
  /** Photos that are being uploaded, by item. They are shown beside the item's other photos. */
  uploads: Readonly<Record<string, string>>;
};

export type ShownList = Omit<ListData, 'items'> &
  ListState & {
    /** In the order in which they are shown, without archived ones. */
    items: readonly ShownItem[];
    archived: readonly ShownItem[];
  };

const isActive = ({ isArchived }: ShownItem) => !isArchived;

export const activeItems = (items: readonly ShownItem[]): ShownItem[] => items.filter(isActive);

function join(data: ListData, state: ListState): ShownList {
  const { order, justTicked } = state;
  const marked = activeItems(data.items).map((item) =>
    justTicked.has(item.clientId) ? { ...item, completionAnimating: true } : item,
  );
  return {
    ...data,
    ...state,
    items: doneLast(inStoredOrder(marked, order)),
    archived: data.items.filter((item) => !isActive(item)),
  };
}

/** The items' content as one text. If the server's copy gives another text, there is something to save. */
const contentOf = (items: readonly ShownItem[]): string =>
  JSON.stringify(
    activeItems(items).map((item) => [item._id, ...savedValues(item), item._id ? null : !!item.done]),
  );

/**
 * One checklist: the server's copy, with the changes in flight applied to it. The parts of the store work on
 * this: `reading`, `saving`, `ticking`, `photos`.
 */
export function createList(initial: Partial<ListState>) {
  const layers = createLayers<ListData>(NO_DATA);
  const state = createState<ListState>({
    id: null,
    isTrash: false,
    phase: 'loading',
    name: '',
    order: [],
    justTicked: new Set(),
    uploads: {},
    ...initial,
  });
  let shown: { data: ListData; state: ListState; view: ShownList } | null = null;
  let savedContent = contentOf([]);

  return {
    layers,
    state,
    /** Set by the place that shows the list now. */
    view: ON_SCREEN as ListView,
    /** In how many places the list is shown. */
    places: 0,
    /** Counts finished changes. If it grows while a request is in flight, the answer may lack a change. */
    endings: 0,
    /** A read that has to end before the next save. */
    catchingUp: null as Promise<void> | null,

    get(): ShownList {
      const [data, own] = [layers.get(), state.get()];
      if (shown?.data !== data || shown.state !== own) shown = { data, state: own, view: join(data, own) };
      return shown.view;
    },

    subscribe(listener: () => void): () => void {
      const stops = [layers.subscribe(listener), state.subscribe(listener)];
      return () => {
        for (const stop of stops) stop();
      };
    },

    /** Applies a change to the server's copy. */
    accept(change: (data: ListData) => ListData): void {
      layers.accept((before) => {
        const after = change(before);
        if (after === before) return before;
        const kept = keepSameItems(before, after);
        savedContent = contentOf(kept.items);
        return kept;
      });
      keepOrderNames();
    },
    namedNow,

    itemOf,

    /** How this device shows the items, and in which order the server has them. */
    ownOrder: (): OwnOrder => ({
      order: state.get().order,
      madeOn: activeItems(layers.server().items).map(orderKeyOf),
    }),

    isSaved: (items: readonly ShownItem[]): boolean => contentOf(items) === savedContent,

    /** Puts the whole list, as it was just read or created, into the copies that other screens use. */
    share(): void {
      const { record, items, mode, revision } = layers.server();
      if (!record) return;
      const copy = {
        ...record,
        items: items.map(({ clientId, completionAnimating, ...item }) =>
          item._id ? item : { ...item, localKey: clientId },
        ),
        completionMode: mode,
        completionRevision: revision,
      } as unknown as Checklist;
      cacheChecklist(copy);
      upsertCachedEntity('checklist', copy);
    },

    /** Updates only this item in the copies that other screens use: all others may be newer there. */
    shareItem(clientId: string, fields: Partial<ShownItem>): void {
      const itemId = itemOf(clientId)?._id;
      if (state.get().id && itemId) patchCachedItem(state.get().id!, itemId, fields);
    },
  };

  function itemOf(clientId: string): ShownItem | undefined {
    return layers.get().items.find((item) => item.clientId === clientId);
  }

  function keepOrderNames(): void {
    state.set(({ order }) => ({ order: namedNow(order) }));
  }

  /** Replaces the client ids of new items in an order, once the server has given these items ids. */
  function namedNow(order: readonly string[]): readonly string[] {
    const names = new Map(layers.get().items.map((item) => [item.clientId, orderKeyOf(item)]));
    const renamed = order.map((key) => names.get(key) ?? key);
    return renamed.some((key, at) => key !== order[at]) ? renamed : order;
  }
}

export type List = ReturnType<typeof createList>;
