import type { Id } from '@/data/records';
import type { ScreenStore } from './screen-state';

/** Clears a record's count of unseen activity. To be called when its activity sheet opens. */
export function clearUnseen(screen: ScreenStore, type: 'task' | 'note' | 'checklist', id: Id): void {
  screen.set(({ unseenActivityCounts }) => {
    const { [`${type}:${id}`]: _count, ...rest } = unseenActivityCounts;
    return { unseenActivityCounts: rest };
  });
}
