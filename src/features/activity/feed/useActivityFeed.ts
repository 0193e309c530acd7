import { useEffect, useState } from 'react';
import { type ActivityEntry, type ActivityPage, api } from '@/data/api';
import type { Id, Person, ResourceType } from '@/data/records';

type Feed = {
  /** Names one reading from its first page on: what belongs to an earlier one comes too late. */
  reading: number;
  /** The one person whose entries are shown. */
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

/** What happened to a resource, page by page. Whoever opens it has seen it. */
export function useActivityFeed(type: ResourceType, id: Id | null | undefined) {
  const [feed, setFeed] = useState<Feed>({ ...START, reading: 0, actor: null, people: [] });
  const { reading, actor, cursor, loadingMore } = feed;

  useEffect(() => {
    if (id) api.markActivitySeen(type, id).catch(() => undefined);
  }, [type, id]);

  useEffect(() => {
    if (!id) return;
    let isWanted = true;
    const settle = (change: (feed: Feed) => Partial<Feed>) => {
      if (isWanted)
        setFeed((old) => (old.reading === reading ? { ...old, ...change(old), loading: false } : old));
    };
    api.getActivity(type, id, null, actor).then(
      (page) =>
        settle(({ people }) => ({
          entries: entriesOf(page),
          cursor: page?.nextCursor || null,
          people: Array.isArray(page?.people) ? page.people : people,
        })),
      () => settle(() => ({ failed: true })),
    );
    return () => {
      isWanted = false;
    };
  }, [type, id, actor, reading]);

  const begin = (next: Partial<Feed>) =>
    setFeed((old) => ({ ...old, ...START, ...next, reading: old.reading + 1 }));

  async function loadMore() {
    if (!id || !cursor || loadingMore) return;
    const settle = (change: (feed: Feed) => Partial<Feed>) =>
      setFeed((old) => (old.reading === reading ? { ...old, ...change(old), loadingMore: false } : old));
    setFeed((old) => ({ ...old, loadingMore: true }));
    await api.getActivity(type, id, cursor, actor).then(
      (page) =>
        settle(({ entries }) => ({
          entries: [...entries, ...entriesOf(page)],
          cursor: page?.nextCursor || null,
        })),
      () => settle(() => ({ failed: true })),
    );
  }

  return {
    feed,
    loadMore,
    retry: () => begin({}),
    choose: (person: Id | null) => {
      if (person !== actor) begin({ actor: person });
    },
  };
}
