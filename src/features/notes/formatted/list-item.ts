import { attrOf, type HtmlElement, hasAttr, isElement } from '../html/parse';

const isList = ({ tag }: HtmlElement) => tag === 'ul' || tag === 'ol';
const elementsOf = ({ children }: HtmlElement) => children.filter(isElement);

/** The items of a list. Anything else in it isn't drawn. */
export const itemsOf = (list: HtmlElement): HtmlElement[] =>
  elementsOf(list).filter(({ tag }) => tag === 'li');

function findBox(item: HtmlElement): HtmlElement | null {
  for (const element of elementsOf(item)) {
    if (isList(element)) continue;
    const isBox = element.tag === 'input' && /type="?checkbox/i.test(element.attrs);
    const found = isBox ? element : findBox(element);
    if (found) return found;
  }
  return null;
}

/** Whether the item's box is ticked; null for an item without one. */
export function isTicked(item: HtmlElement): boolean | null {
  if (/data-type="taskItem"/.test(item.attrs) || hasAttr(item.attrs, 'data-checked')) {
    return attrOf(item.attrs, 'data-checked') === 'true';
  }
  const box = findBox(item);
  return box && hasAttr(box.attrs, 'checked');
}

/** The number of the first item of a numbered list. */
export const firstNumber = (list: HtmlElement): number =>
  Number.parseInt(attrOf(list.attrs, 'start') ?? '', 10) || 1;
