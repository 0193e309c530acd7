import type { Id } from '@/data/records';
import type { ScreenStore } from './screen-state';

/** Forgets how many entries of something's activity are new: it is about to be read. */
export function clearUnseen(screen: ScreenStore, type: 'task' | 'note' | 'checklist', id: Id): void {
  screen.set(({ unseenActivityCounts }) => {
    const { [`${type}:${id}`]: _count, ...rest } = unseenActivityCounts;
    return { unseenActivityCounts: rest };
  });
}
