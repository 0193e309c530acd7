import type { ReviewEntry } from '@/data/api';
import type { State } from '@/data/state';
import { entryKey } from '../rules/entries';
import type { ConsoleState, Draft } from '../store/console-state';

type Screen = State<ConsoleState>;

export function openComposer(screen: Screen, entry: ReviewEntry): void {
  const key = entryKey(entry);
  const empty: Draft = { note: '', items: [] };
  screen.set(({ drafts }) => ({ composer: key, drafts: { ...drafts, [key]: drafts[key] ?? empty } }));
}

export function changeDraft(screen: Screen, key: string, change: Partial<Draft>): void {
  screen.set(({ drafts }) => {
    const draft = drafts[key];
    return draft ? { drafts: { ...drafts, [key]: { ...draft, ...change } } } : {};
  });
}

/** Drops a change request that was sent or is no longer wanted. Another entry's composer stays open. */
export function dropDraft(screen: Screen, key: string): void {
  screen.set(({ composer, drafts: { [key]: _, ...drafts } }) => ({
    drafts,
    composer: composer === key ? null : composer,
  }));
}
