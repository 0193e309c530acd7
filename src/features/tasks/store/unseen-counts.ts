import type { Id } from '@/data/records';
import type { ScreenStore } from './screen-state';

/** Clears the count of unseen activity of something whose activity is about to be read. */
export function clearUnseen(screen: ScreenStore, type: 'task' | 'note' | 'checklist', id: Id): void {
  screen.set(({ unseenActivityCounts }) => {
    const { [`${type}:${id}`]: _count, ...rest } = unseenActivityCounts;
    return { unseenActivityCounts: rest };
  });
}
