import { plainText } from './plain-text.ts';
import type { ShareTextBlock } from './types.ts';

const OPENING = /<(h[1-6]|p|blockquote|pre|li)(?=[\s>/])/gi;

type Element = { tag: string; attributes: string; inner: string };

/** The place of the next match from a place on, and where it ends. */
function findFrom(pattern: RegExp, text: string, from: number): { start: number; end: number } | null {
  pattern.lastIndex = from;
  const match = pattern.exec(text);
  return match && { start: match.index, end: pattern.lastIndex };
}

/** An item of a list also ends where a list within it begins. */
const endOf = (tag: string) =>
  new RegExp(tag === 'li' ? `</li\\s*>|(?=<[ou]l[\\s>])` : `</${tag}\\s*>`, 'gi');

/** The elements that make paragraphs, outermost first, each up to the first end of its own name. */
function* blockElements(html: string): Generator<Element> {
  // An end that was looked for in vain isn't looked for again: long broken notes would take seconds.
  const endless = new Set<string>();
  const opening = new RegExp(OPENING);
  for (let match = opening.exec(html); match; match = opening.exec(html)) {
    const tag = (match[1] as string).toLowerCase();
    const start = html.indexOf('>', opening.lastIndex);
    if (start < 0) return;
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
