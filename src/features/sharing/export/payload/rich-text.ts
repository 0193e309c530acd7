import { plainText } from './plain-text.ts';
import type { ShareTextBlock } from './types.ts';

const OPENING = /<(h[1-6]|p|blockquote|pre|li|td|th)(?=[\s>/])/gi;
/** The editor puts paragraphs into each cell. In a table that was written in a task, cells hold only text. */
const BLOCK_IN_CELL = /\s*<(?:h[1-6]|p|blockquote|pre|ul|ol|table)[\s>/]/iy;

type Element = { tag: string; attributes: string; inner: string };

/** Start and end of the next match at or after a position. */
function findFrom(pattern: RegExp, text: string, from: number): { start: number; end: number } | null {
  pattern.lastIndex = from;
  const match = pattern.exec(text);
  return match && { start: match.index, end: pattern.lastIndex };
}

/** A list item also ends where a nested list begins. */
const endOf = (tag: string) =>
  new RegExp(tag === 'li' ? `</li\\s*>|(?=<[ou]l[\\s>])` : `</${tag}\\s*>`, 'gi');

/** The block elements in order, each up to its first closing tag. Blocks inside another one belong to it. */
function* blockElements(html: string): Generator<Element> {
  // Tags with no closing tag left. Searching again each time would take seconds in long broken notes.
  const endless = new Set<string>();
  const opening = new RegExp(OPENING);
  for (let match = opening.exec(html); match; match = opening.exec(html)) {
    const tag = (match[1] as string).toLowerCase();
    const start = html.indexOf('>', opening.lastIndex);
    if (start < 0) return;
    if (tag === 'td' || tag === 'th') {
      BLOCK_IN_CELL.lastIndex = start + 1;
      if (BLOCK_IN_CELL.test(html)) continue;
    }
    const closing = endless.has(tag) ? null : findFrom(endOf(tag), html, start);
    if (!closing) {
      endless.add(tag);
      continue;
    }
    yield {
      tag,
      attributes: html.slice(opening.lastIndex, start),
      inner: html.slice(start + 1, closing.start),
    };
    opening.lastIndex = closing.end;
  }
}

function markerOf(attributes: string): string {
  const checked = /(?:^|\s)data-checked\s*=\s*["'](true|false)["']/i.exec(attributes)?.[1]?.toLowerCase();
  return checked === 'true' ? '✓ ' : checked === 'false' ? '○ ' : '• ';
}

/** The paragraphs of a note. */
export function richTextToBlocks(html: unknown): ShareTextBlock[] {
  const source = String(html ?? '');
  if (!source.trim()) return [];
  const blocks: ShareTextBlock[] = [];
  for (const { tag, attributes, inner } of blockElements(source)) {
    const text = plainText(inner);
    if (!text) continue;
    if (tag === 'li') blocks.push({ text: markerOf(attributes) + text });
    else blocks.push({ text, heading: tag.startsWith('h') });
  }
  if (blocks.length > 0) return blocks;
  const text = plainText(source);
  return text ? [{ text }] : [];
}
