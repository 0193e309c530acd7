import type { Editor } from '@tiptap/core';

/**
 * Lets one tick tasks without writing. The editor's library takes the focus for each tick, so a phone would open its
 * keyboard over the list.
 */
export function tickWithoutFocus(editor: Editor): void {
  const { view } = editor;
  const tick = (event: Event) => {
    const box = event.target as HTMLInputElement;
    const task = box.closest('li');
    if (!task || !editor.isEditable || view.hasFocus()) return;
    event.stopPropagation();
    const place = view.posAtDOM(task, 0) - 1;
    view.dispatch(editor.state.tr.setNodeAttribute(place, 'checked', box.checked));
  };
  view.dom.addEventListener('change', tick, { capture: true });
}
