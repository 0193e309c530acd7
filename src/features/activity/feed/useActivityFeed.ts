import { useEffect, useEffectEvent, useState } from 'react';
import { type ActivityEntry, type ActivityPage, api } from '@/data/api';
import { onlyLatest } from '@/data/concurrency/only-latest';
import type { Id, Person, ResourceType } from '@/data/records';

type Feed = {
  /** The person whose entries are shown; null for everybody's. */
  actor: Id | null;
  people: readonly Person[];
  entries: readonly ActivityEntry[];
  cursor: string | null;
  loading: boolean;
  loadingMore: boolean;
  failed: boolean;
};

const START = { entries: [], cursor: null, loading: true, loadingMore: false, failed: false };

const entriesOf = (page: ActivityPage | null) => (Array.isArray(page?.items) ? page.items : []);

/** A resource's activity, page by page. Opening it marks the activity as seen. */
export function useActivityFeed(type: ResourceType, id: Id | null | undefined) {
  const [feed, setFeed] = useState<Feed>({ ...START, actor: null, people: [] });
  const [loads] = useState(onlyLatest);
  const { actor, cursor, loadingMore } = feed;

  useEffect(() => {
    if (id) api.markActivitySeen(type, id).catch(() => undefined);
  }, [type, id]);

  /** Reads the first page, or the one that follows the cursor `after`. */
  async function load(actor: Id | null, after: string | null = null) {
    if (!id) return;
    const isWanted = loads.begin();
    const settle = (change: (feed: Feed) => Partial<Feed>) => {
      if (isWanted()) setFeed((old) => ({ ...old, ...change(old), loading: false, loadingMore: false }));
    };
    setFeed((old) => ({ ...old, ...(after ? { loadingMore: true } : START), actor }));
    await api.getActivity(type, id, after, actor).then(
      (page) =>
        settle(({ entries, people }) => ({
          entries: after ? [...entries, ...entriesOf(page)] : entriesOf(page),
          cursor: page?.nextCursor || null,
          people: !after && Array.isArray(page?.people) ? page.people : people,
        })),
      () => settle(() => ({ failed: true })),
    );
  }

  const open = useEffectEvent(() => void load(actor));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another resource has other entries.
  useEffect(() => {
    open();
    return loads.drop;
  }, [type, id, loads]);

  return {
    feed,
    loadMoreActivity: () => {
      if (cursor && !loadingMore) void load(actor, cursor);
    },
    retry: () => void load(actor),
    choose: (person: Id | null) => {
      if (person !== actor) void load(person);
    },
  };
}
