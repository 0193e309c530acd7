import type { RendererObject, Token, Tokens } from 'marked';
import { createParser } from './markdown';

const isInline = ({ type }: Token) => type === 'text' || type === 'checkbox';

/** Writes lists with checkboxes as the editor does. If one item has a checkbox, all items get one. */
const taskLists: RendererObject = {
  checkbox: () => '',
  list(list: Tokens.List) {
    if (!list.items.some(({ task }) => task)) return false;
    const items = list.items.map(({ checked, tokens }) => {
      const firstBlock = tokens.findIndex((token) => !isInline(token));
      const line = firstBlock < 0 ? tokens : tokens.slice(0, firstBlock);
      const text = line.length > 0 ? `<p>${this.parser.parse(line).trim()}</p>` : '';
      const blocks = this.parser.parse(tokens.slice(line.length)).trim();
      const box = `<input type="checkbox"${checked ? ' checked="checked"' : ''}>`;
      return (
        `<li data-type="taskItem" data-checked="${!!checked}">` +
        `<label>${box}<span></span></label><div>${text}${blocks}</div></li>`
      );
    });
    return `<ul data-type="taskList">${items.join('')}</ul>`;
  },
};

const parser = createParser(taskLists);

/** The markdown typed in a task's note, as the note's HTML; null if it can't be parsed. */
export function markdownToNoteHtml(markdown: unknown): string | null {
  const text = String(markdown ?? '').trim();
  if (!text) return '<p></p>';
  try {
    return (parser.parse(text, { async: false }) as string).trim() || '<p></p>';
  } catch {
    return null;
  }
}
