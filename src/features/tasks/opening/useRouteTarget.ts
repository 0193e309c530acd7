/*
 * Brings the task or linked item named by the route into view once the project is ready. The
 * effect runs again with each new view, so a target that isn't loaded yet is simply tried later. A
 * task takes precedence: while `focus` is set, `resource` is ignored.
 */
import { useEffect, useState } from 'react';
import { withEntry } from '@/data/state';
import { after } from '@/platform/clock';
import { entriesOfOwner, type LinkedOwner, linkedKey } from '../rules/linked-entries';
import { ancestorIds } from '../rules/task-index';
import type { ProjectView } from '../store/task-store';
import { useProject, useTaskScreen } from '../TaskScreenContext';
import { focusTask } from '../tree/open-branches';

type Target = { focus?: string; resource?: string };

const BELOW_TOP = 0.1;
const SETTLE_MS = 120;

/** Shows the task, or else the linked item, that the route names: once, as soon as it is loaded. */
export function useRouteTarget({ focus, resource }: Target): void {
  const context = useTaskScreen();
  const view = useProject((project) => project);
  // Remembers the last targets shown, so that later data changes don't scroll the list again. It
  // is changed in place, without a render.
  const [handled] = useState({ focus: '', resource: '' });

  useEffect(() => {
    // Behind the skeleton there is no list to scroll.
    if (view.state !== 'ready') return undefined;
    if (focus && handled.focus !== focus && view.index.get(focus)) {
      // The target is marked as handled inside the frame, not before it: a new view may cancel the
      // frame, and the next run must then still find the task unhandled.
      const frame = requestAnimationFrame(() => {
        handled.focus = focus;
        focusTask(context, focus);
      });
      return () => cancelAnimationFrame(frame);
    }
    if (!resource || focus || handled.resource === resource || !view.project) return undefined;
    const found = findLinked(view, resource);
    if (!found) return undefined;
    // Marked at once, unlike a task, because the timer below isn't cancelled when the effect runs
    // again.
    handled.resource = resource;
    const { owner, key } = found;
    // An item of a task shows only if the task and its ancestors are expanded; the project's own
    // items need no branch opened.
    const open = owner === 'project' ? [] : [...ancestorIds(view.index, owner), owner];
    context.screen.set(({ expandedTaskIds, openLinkedKeys }) => ({
      expandedTaskIds: withEntry(expandedTaskIds, ...open),
      openLinkedKeys: withEntry(openLinkedKeys, key),
    }));
    after(SETTLE_MS, () => context.list.current?.scrollToKey(`linked:${key}`, BELOW_TOP));
    return undefined;
  }, [context, view, focus, resource, handled]);
}

function findLinked({ project, index }: ProjectView, resource: string) {
  // Only the first colon separates, since local ids may contain more: "note:local:5" gives the
  // type "note" and the id "local:5".
  const separator = resource.indexOf(':');
  const [type, id] = [resource.slice(0, separator), resource.slice(separator + 1)];
  const owners: [LinkedOwner, Parameters<typeof entriesOfOwner>[0]][] = [
    ['project', project],
    ...index.tasks.map((task): [string, typeof task] => [String(task._id), task]),
  ];
  for (const [owner, record] of owners) {
    const entry = entriesOfOwner(record).find((each) => each.type === type && String(each.item._id) === id);
    if (entry) return { owner, key: linkedKey(owner, entry) };
  }
  return null;
}
