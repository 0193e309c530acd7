import { normalizeLine } from '@/data/unseen-changes';
import { type HtmlNode, isElement, parseHtml, textOf } from './parse';

/** The element of the editor's page whose children are the blocks of a note. */
const EDITABLE_ROOT = '.ProseMirror';

export const holdsChangedLine = (text: string, lines: ReadonlySet<string>): boolean =>
  lines.has(normalizeLine(text)) || text.split('\n').some((line) => lines.has(normalizeLine(line)));

const isList = (node: HtmlNode) => isElement(node) && (node.tag === 'ul' || node.tag === 'ol');

const NONE: readonly string[] = [];

/** CSS selectors for the editor's blocks that hold changed lines. A list is checked item by item. */
export function changedBlockSelectors(html: unknown, lines?: ReadonlySet<string> | null): readonly string[] {
  if (!lines?.size) return NONE;
  const blocks = parseHtml(html).children.filter((node) => isElement(node) || node.text.trim() !== '');
  return blocks.flatMap((block, place) => {
    const selector = `${EDITABLE_ROOT} > :nth-child(${place + 1})`;
    if (!isElement(block) || !isList(block)) {
      return holdsChangedLine(textOf(block), lines) ? [selector] : [];
    }
    const items = block.children.filter((node) => isElement(node) && node.tag === 'li');
    return items.flatMap((item, number) => {
      const own = isElement(item) ? item.children.filter((child) => !isList(child)) : [];
      const isChanged = holdsChangedLine(own.map(textOf).join('\n'), lines);
      return isChanged ? [`${selector} > li:nth-child(${number + 1})`] : [];
    });
  });
}
