import { Fragment, type Node, Slice } from '@tiptap/pm/model';
import type { EditorView } from '@tiptap/pm/view';

const ITEMS = ['listItem', 'taskItem'];
const isList = ({ type }: Node) => ['bulletList', 'orderedList', 'taskList'].includes(type.name);

/**
 * In a list, makes an item of each pasted line or item, so that each can be ticked, but none of an empty line. The
 * editor would put them all into the item with the caret. Anything else is left to it.
 */
export function pasteItems({ state, dispatch }: EditorView, { content: blocks }: Fragment): boolean {
  const { $from } = state.selection;
  const item = $from.depth > 1 && $from.node(-1).type;
  if (!item || !ITEMS.includes(item.name)) return false;
  if (blocks.length < 2 && !blocks.some(isList)) return false;
  if (!blocks.every((block) => isList(block) || block.type.name === 'paragraph')) return false;
  const filled = blocks.filter(({ content }) => content.size > 0);
  const items = filled.flatMap((block) =>
    isList(block)
      ? block.children.map(({ attrs, content }) => item.create(attrs, content))
      : item.create(null, block),
  );
  const tr = state.tr.replaceSelection(Slice.maxOpen(Fragment.from(items))).scrollIntoView();
  dispatch(tr.setMeta('paste', true).setMeta('uiEvent', 'paste'));
  return true;
}
