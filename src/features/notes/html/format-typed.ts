import { containsMarkdown, markdownToHtml } from './markdown';
import { decodeEntities, TAG } from './parse';

const SINGLE = new Set(['img', 'hr', 'br', 'input']);
const PLAIN = /^<p>(?:[^<]|<br\s*\/?>)*<\/p>$/i;
const EMPTY = /^<p>\s*<\/p>$/i;

/** Splits an editor's HTML into its blocks, each exactly as it is written. */
function blocksOf(html: string): string[] {
  const blocks: string[] = [];
  let depth = 0;
  let from = 0;
  for (const { 0: tag, 1: slash, 2: name, index } of html.matchAll(TAG)) {
    if (slash) depth -= 1;
    else if (!SINGLE.has(name!.toLowerCase())) depth += 1;
    if (depth > 0) continue;
    blocks.push(html.slice(from, index + tag.length));
    from = index + tag.length;
  }
  return from < html.length ? [...blocks, html.slice(from)] : blocks;
}

const typedText = (paragraph: string) =>
  decodeEntities(paragraph.replace(/<br\s*\/?>/gi, '\n').replace(/<\/?p>/gi, ''));

function formatRun(paragraphs: readonly string[]): string {
  const text = paragraphs.map(typedText).join('\n');
  if (!containsMarkdown(text)) return paragraphs.join('');
  // Empty lines around the text stay: photos need one behind them.
  const first = paragraphs.findIndex((paragraph) => !EMPTY.test(paragraph));
  const last = paragraphs.findLastIndex((paragraph) => !EMPTY.test(paragraph));
  return [...paragraphs.slice(0, first), markdownToHtml(text), ...paragraphs.slice(last + 1)].join('');
}

/** Turns markdown that was typed as plain paragraphs into formatting. Everything else stays as it is. */
export function formatMarkdownHtml(html: unknown): string {
  if (typeof html !== 'string' || !html.trim()) return '<p></p>';
  const result: string[] = [];
  let run: string[] = [];
  const endRun = () => {
    if (run.length > 0) result.push(formatRun(run));
    run = [];
  };
  for (const block of blocksOf(html)) {
    if (PLAIN.test(block)) run.push(block);
    else {
      endRun();
      result.push(block);
    }
  }
  endRun();
  return result.join('');
}
