import { canCreateProjectTasks } from '@/data/permissions';
import { buildTreeRows, keepRows, type TaskTreeRow } from '../rules/tree-rows';
import { entriesWithDraft } from './linked';
import { presentId } from './present-id';
import type { ScreenStore } from './screen-state';
import type { TaskStore } from './task-store';

/** The rows of the tree for the current state of project and screen. Built only when read after a change. */
export function createTreeRows(data: TaskStore, screen: ScreenStore, isTrash: boolean) {
  let rows: readonly TaskTreeRow[] = [];
  let builtFrom: unknown[] = [];

  function get(): readonly TaskTreeRow[] {
    const view = data.getView();
    const state = screen.get();
    const isSelecting = state.selectedTaskIds.size > 0;
    const { expandedTaskIds, selectedTaskIds, recentExpand } = state;
    const { unseenActivityCounts, chatTaskIds, unreadChatByTask } = state;
    const { openRow, noteDraft } = state;
    const from = [
      view,
      selectedTaskIds,
      unseenActivityCounts,
      chatTaskIds,
      unreadChatByTask,
      expandedTaskIds,
      openRow,
      noteDraft,
      recentExpand,
    ];
    if (from.every((part, at) => part === builtFrom[at])) return rows;
    builtFrom = from;
    rows = keepRows(
      rows,
      buildTreeRows({
        index: view.index,
        rootTasks: view.rootTasks,
        expandedTaskIds,
        selectedTaskIds,
        unseenActivityCounts,
        chatTaskIds,
        unreadChatByTask,
        linkedEntriesOf: (owner) => entriesWithDraft(view, state, owner),
        showsCreateRoot:
          openRow !== null &&
          !openRow.task &&
          !isSelecting &&
          !isTrash &&
          canCreateProjectTasks(view.project),
        createUnder: openRow?.task && presentId(view, openRow.task._id),
        recentExpand,
      }),
    );
    return rows;
  }

  return {
    get,
    subscribe(listener: () => void) {
      const stops = [data.subscribe(listener), screen.subscribe(listener)];
      return () => {
        for (const stop of stops) stop();
      };
    },
  };
}

export type TreeRows = ReturnType<typeof createTreeRows>;
