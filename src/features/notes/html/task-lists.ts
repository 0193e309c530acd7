import { Renderer, type RendererObject, type Token, type Tokens } from 'marked';

const isInline = ({ type }: Token) => type === 'text' || type === 'checkbox';

/** As the editor writes it. If one item has a checkbox, all items get one. */
function taskList(this: Renderer, { items }: Tokens.List): string {
  const written = items.map((item) => {
    // To the parser, a box without words is a text.
    const [bare, tick] = (!item.task && /^\[([ x])\]$/i.exec(item.text)) || [];
    const tokens = bare ? [] : item.tokens;
    const isTicked = bare ? tick !== ' ' : !!item.checked;
    const firstBlock = tokens.findIndex((token) => !isInline(token));
    const line = firstBlock < 0 ? tokens : tokens.slice(0, firstBlock);
    const text = line.length > 0 ? `<p>${this.parser.parse(line).trim()}</p>` : '';
    const blocks = this.parser.parse(tokens.slice(line.length)).trim();
    const box = `<input type="checkbox"${isTicked ? ' checked="checked"' : ''}>`;
    return (
      `<li data-type="taskItem" data-checked="${isTicked}">` +
      `<label>${box}<span></span></label><div>${text}${blocks}</div></li>`
    );
  });
  return `<ul data-type="taskList">${written.join('')}</ul>`;
}

export const noteLists: RendererObject = {
  checkbox: () => '',
  list(list) {
    const write = list.items.some(({ task }) => task) ? taskList : Renderer.prototype.list;
    const html = write.call(this as Renderer, list);
    return /^\s*\*/.test(list.raw) ? html.replace('<ul', '<ul data-bullet="*"') : html;
  },
};
