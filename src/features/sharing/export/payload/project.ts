/*
 * Builds the export of a project: its linked entries first, then each top-level task with its
 * subtasks and linked entries. Alongside the sections it collects the parts a user can leave out,
 * and whether anything is completed.
 */
import type { ShareSource, SourceTask } from '../source/types.ts';
import { hasDoneRow, linkedPart, linkedSection, visible } from './linked.ts';
import { identityOf, isListed, parentOf, taskItem } from './tasks.ts';
import type { ShareOptions, SharePart, SharePayload, ShareSection } from './types.ts';

const TASK_INDENT = 64;

export function projectContent(source: ShareSource, options: ShareOptions): Partial<SharePayload> {
  const { t, hideCompleted = false, excluded = new Set() } = options;
  // Tasks that are not listed drop out before subtasks are looked up, so they appear at neither
  // level.
  const tasks = (source.tasks ?? []).filter(isListed);
  const linked = source.projectLinked ?? [];
  const parts: SharePart[] = linked.map(linkedPart);
  const sections: ShareSection[] = linked
    .filter((_, position) => !excluded.has(`link:${position}`))
    .map((entry) => linkedSection(entry, 0, hideCompleted));
  let hasCompleted = hasDoneRow(linked);

  for (const task of tasks.filter((each) => !parentOf(each))) {
    const id = identityOf(task);
    const line = taskItem(task);
    const key = `task:${id}`;
    hasCompleted ||= line.done;
    // The part is recorded before the check below, so an excluded task remains in the list of
    // choices.
    parts.push({ key, kind: 'task', label: line.text });
    // Skipping the task skips all within it, even open subtasks.
    if (excluded.has(key) || (hideCompleted && line.done)) continue;
    const within = partsWithin(source, tasks, id);
    // Completed subtasks are noted before `visible` removes them.
    hasCompleted ||= within.subtasks.some((item) => item.done) || hasDoneRow(within.linked);
    const subtasks = visible(within.subtasks, hideCompleted);
    // The task's line must come first: the indented sections after it belong to it by order alone.
    sections.push({ check: line });
    if (subtasks.length > 0) sections.push({ items: subtasks, indent: TASK_INDENT });
    for (const entry of within.linked) sections.push(linkedSection(entry, TASK_INDENT, hideCompleted));
  }
  const title = source.project?.name || '';
  return { title, sections, parts, hasCompleted, emptyLabel: t('exportShare.emptyTasks') };
}

const partsWithin = (source: ShareSource, tasks: readonly SourceTask[], id: string) => ({
  subtasks: tasks.filter((task) => parentOf(task) === id).map(taskItem),
  linked: source.taskLinked?.[id] ?? [],
});
