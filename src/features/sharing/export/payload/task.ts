import { ownEntry } from '../../../../data/own-entry.ts';
import type { ShareSource, SourceTask } from '../source/types.ts';
import { describe } from './description.ts';
import { hasDoneRow, linkedPart, linkedSection, visible } from './linked.ts';
import { longDate } from './long-date.ts';
import { isListed, taskItem } from './tasks.ts';
import type { ShareOptions, SharePart, SharePayload, ShareSection } from './types.ts';

/** The dictionaries use an older name for this status. */
const STATUS_KEYS: Record<string, string> = { doing: 'in_progress' };

export function taskContent(source: ShareSource, options: ShareOptions): Partial<SharePayload> {
  const { t, hideCompleted = false, excluded = new Set() } = options;
  const task = source.task ?? {};
  const subtasks = (task.children ?? source.children ?? []).filter(isListed).map(taskItem);
  const linked = source.linked ?? [];
  const parts: SharePart[] = [];
  const sections: ShareSection[] = [];
  const add = (part: SharePart, section: ShareSection) => {
    parts.push(part);
    if (!excluded.has(part.key)) sections.push(section);
  };

  const body = describe(task.description);
  if (body) {
    add({ key: 'description', kind: 'description', label: t('exportShare.parts.description') }, { body });
  }
  if (subtasks.length > 0) {
    const label = t('exportShare.parts.subtasks', { count: subtasks.length });
    add({ key: 'subtasks', kind: 'subtasks', label }, { items: visible(subtasks, hideCompleted) });
  }
  linked.forEach((entry, position) => {
    add(linkedPart(entry, position), linkedSection(entry, 0, hideCompleted));
  });
  const hasCompleted = subtasks.some((item) => item.done) || hasDoneRow(linked);
  return { title: task.title || '', meta: metaOf(task, options), sections, parts, hasCompleted };
}

function metaOf({ status, priority, dueDate }: SourceTask, { t, locale }: ShareOptions): string[] {
  const date = longDate(dueDate, locale);
  const meta: string[] = [];
  if (status) {
    meta.push(t(`exportShare.status.${ownEntry(STATUS_KEYS, status) ?? status}`, { defaultValue: status }));
  }
  if (priority) meta.push(t(`exportShare.priority.${priority}`, { defaultValue: priority }));
  if (date) meta.push(t('exportShare.due', { date }));
  return meta;
}
