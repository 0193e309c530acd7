import { withEntry, withoutEntry } from '@/data/state';
import { linkedKey } from '../rules/linked-entries';
import type { LinkedRow } from '../rules/tree-rows';
import { useScreen, useTaskScreen } from '../TaskScreenContext';

/** Whether a linked item is open below its row, and what the row's buttons do with it. */
export function useUnfolding({ owner, entry }: LinkedRow) {
  const { screen } = useTaskScreen();
  const key = linkedKey(owner, entry);
  const isOpen = useScreen(({ openLinkedKeys }) => openLinkedKeys.has(key));
  return {
    key,
    isOpen,
    /**
     * Uses `isOpen` as it was at the press: a press that also ends editing calls this twice, which must close
     * the note and not open it again.
     */
    toggle: () =>
      screen.set(({ openLinkedKeys }) => ({
        freshLinkedId: null,
        openLinkedKeys: isOpen ? withoutEntry(openLinkedKeys, key) : withEntry(openLinkedKeys, key),
      })),
    /** Opens the field for a new item in the checklist below. */
    addItem: () =>
      screen.set(({ checklistAddRequests: requests }) => ({
        checklistAddRequests: { ...requests, [key]: (requests[key] ?? 0) + 1 },
      })),
    /** Asks for a photo for the note below. A draft is saved first. */
    addImage: () =>
      screen.set(({ finishRequest, noteImageRequests: requests }) =>
        entry.item._draft
          ? { draftWantsImage: true, finishRequest: finishRequest + 1 }
          : { noteImageRequests: { ...requests, [key]: (requests[key] ?? 0) + 1 } },
      ),
  };
}
