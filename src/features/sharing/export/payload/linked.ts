/*
 * Turns notes and checklists linked to a project or task into sections to show and parts to choose
 * from. Hiding completed rows affects checklists only, since notes have none.
 */
import type { LinkedShareEntry } from '../source/types.ts';
import { richTextToBlocks } from './rich-text.ts';
import type { ShareItem, SharePart, ShareSection } from './types.ts';

/**
 * Keeps the order and returns a new array.
 */
export const visible = <T extends { done: boolean }>(rows: readonly T[], hideCompleted: boolean): T[] =>
  rows.filter((row) => !hideCompleted || !row.done);

export function linkedSection(entry: LinkedShareEntry, indent: number, hideCompleted: boolean): ShareSection {
  const title = entry.title || '';
  if (entry.type === 'note') return { title, body: richTextToBlocks(entry.richContent), indent };
  return { title, items: visible<ShareItem>(entry.items ?? [], hideCompleted), indent };
}

/** An untitled entry is labelled with its first line. */
const labelOf = (entry: LinkedShareEntry): string =>
  entry.title ||
  (entry.type === 'note' ? richTextToBlocks(entry.richContent)[0]?.text : entry.items?.[0]?.text) ||
  '';

/**
 * `position` must come from the unfiltered list, because exclusions are matched against the same
 * key.
 */
export const linkedPart = (entry: LinkedShareEntry, position: number): SharePart => ({
  key: `link:${position}`,
  kind: entry.type,
  label: labelOf(entry),
});

/**
 * Looks at rows before hiding, so the answer does not depend on the options.
 */
export const hasDoneRow = (entries: readonly LinkedShareEntry[]): boolean =>
  entries.some((entry) => entry.type === 'checklist' && (entry.items ?? []).some((row) => row.done));
