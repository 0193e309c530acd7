/*
 * Turns a payload into a message with chat marks. Each section becomes a list of lines,
 * `contentLines` joins these lists with blank lines between groups, and `renderShareText` adds the
 * title, details and footer.
 */
import { collapse } from './payload/plain-text';
import { paragraphsOf, sectionsOf } from './payload/sections';
import type { ShareItem, SharePayload, ShareSection } from './payload/types';

const INDENT = '   ';

/** Chat apps show this as bold. */
const bold = (text: unknown) => (collapse(text) ? `*${collapse(text)}*` : '');

/**
 * A finished task is both bold and struck through: `*~Buy milk~*`.
 */
function taskLine({ text, done }: ShareItem): string {
  return done && collapse(text) ? `*~${collapse(text)}~*` : bold(text);
}

/**
 * An empty item gives an empty string, which `linesOf` removes.
 */
function itemLine(item: ShareItem): string {
  const text = collapse(item.text);
  if (!text) return '';
  if (item.plain) return `• ${item.done ? `~${text}~` : text}`;
  return `${item.done ? '☑' : '☐'} ${text}`;
}

const bodyLines = (body: ShareSection['body']): string[] =>
  paragraphsOf(body).map((block) => (block.heading ? bold(block.text) : collapse(block.text)));

/**
 * Empty rows are removed before the indent is added, since a row of mere spaces would no longer
 * count as empty. The task's own line comes first and is never indented.
 */
function linesOf(section: ShareSection): string[] {
  const rows = [bold(section.title), ...(section.items ?? []).map(itemLine), ...bodyLines(section.body)];
  const indented = rows.filter(Boolean).map((row) => (section.indent ? INDENT : '') + row);
  return section.check ? [taskLine(section.check), ...indented].filter(Boolean) : indented;
}

/**
 * A section without any lines is skipped before the gap is added, so it leaves no blank line
 * behind.
 */
function contentLines(payload: SharePayload): string[] {
  const lines: string[] = [];
  for (const section of sectionsOf(payload)) {
    const rows = linesOf(section);
    if (rows.length === 0) continue;
    // What belongs to a task follows it without a gap.
    if (lines.length > 0 && (section.check || !section.indent)) lines.push('');
    lines.push(...rows);
  }
  return lines.length === 0 && payload.emptyLabel ? [`_${payload.emptyLabel}_`] : lines;
}

/** The text for chats and the clipboard, with the marks that chat apps turn into emphasis. */
export function renderShareText(payload: SharePayload): string {
  const meta = payload.meta.map(collapse).join(' · ');
  const lines = [
    bold(payload.title),
    ...(payload.meta.length > 0 ? [`_${meta}_`] : []),
    '',
    ...contentLines(payload),
    '',
    '— TenvoLis',
    ...(payload.url ? [payload.url] : []),
  ];
  // Empty pieces can leave several blank lines in a row. With a title but no content, three line
  // breaks precede the footer and are reduced to two, which is one blank line.
  return lines
    .join('\n')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
}
