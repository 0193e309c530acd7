/*
 * Gathers what an export shows, whatever its format. `shareContent` picks the function for the
 * record's type and lays its result over a set of defaults, so each function returns only the
 * fields it has something to say about. Tasks and projects are handled in modules of their own.
 */
import type { ResourceType } from '@/data/records';
import type { ShareSource } from '../source/types.ts';
import { visible } from './linked.ts';
import { longDate } from './long-date.ts';
import { projectContent } from './project.ts';
import { richTextToBlocks } from './rich-text.ts';
import { taskContent } from './task.ts';
import type { ShareOptions, SharePayload } from './types.ts';

// The server builds its public pages with this file too: import only what also runs there.

function checklistContent(source: ShareSource, options: ShareOptions): Partial<SharePayload> {
  // `source.items` wins even when it is an empty list; the checklist's own rows are used only if
  // it is null or undefined.
  const rows = source.items ?? source.checklist?.items ?? [];
  // `hasCompleted` is read from these rows before any are hidden, so it stays true when
  // `hideCompleted` removes them.
  const items = rows.map((row) => ({ text: row.text || '', done: Boolean(row.done) }));
  return {
    title: source.checklist?.fileName || '',
    items: visible(items, options.hideCompleted ?? false),
    hasCompleted: items.some((item) => item.done),
    emptyLabel: options.t('exportShare.emptyItems'),
  };
}

function noteContent({ note }: ShareSource, { t, locale }: ShareOptions): Partial<SharePayload> {
  // A missing or unreadable date gives null, and the line of facts stays empty.
  const date = longDate(note?.updatedAt, locale);
  return {
    title: note?.title || '',
    meta: date ? [t('exportShare.updated', { date })] : [],
    body: richTextToBlocks(note?.richContent),
    emptyLabel: t('exportShare.emptyNote'),
  };
}

const CONTENT = {
  checklist: checklistContent,
  note: noteContent,
  project: projectContent,
  task: taskContent,
};

/** The content of an export. Its QR code and closing line lead to `url`. */
export const shareContent = (
  type: ResourceType,
  source: ShareSource,
  url: string,
  options: ShareOptions,
): SharePayload => ({
  type,
  url,
  title: '',
  // The defaults must stand before the spread, or they would overwrite the content.
  moreLabel: (count) => options.t('exportShare.more', { count }),
  meta: [],
  items: [],
  body: null,
  sections: null,
  emptyLabel: null,
  hasCompleted: false,
  parts: [],
  ...CONTENT[type](source, options),
});
