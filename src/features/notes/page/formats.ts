import type { Editor } from '@tiptap/core';
import { type Selection, TextSelection } from '@tiptap/pm/state';
import { isLinkTarget } from '../html/targets';
import { FORMATS, type Format, type FormatState, type SelectedText } from './messages';

const item = (editor: Editor) => (editor.isActive('taskItem') ? 'taskItem' : 'listItem');

const linkTo = (href: string | number) => ({ type: 'link', attrs: { href: String(href) } });

type Change = (editor: Editor, value?: string | number) => boolean;

const changes: Record<Format, Change> = {
  bold: (editor) => editor.chain().focus().toggleBold().run(),
  italic: (editor) => editor.chain().focus().toggleItalic().run(),
  link: (editor, href) => {
    const chain = editor.chain().focus().extendMarkRange('link');
    if (!href) return chain.unsetLink().run();
    // Without selected text, the address itself becomes the link's text.
    if (editor.state.selection.empty && !editor.isActive('link')) {
      const text = String(href).replace(/^(https?:\/\/|mailto:|tel:)/i, '');
      return isLinkTarget(href) && chain.insertContent({ type: 'text', text, marks: [linkTo(href)] }).run();
    }
    return chain.setLink({ href: String(href) }).run();
  },
  taskList: (editor) => editor.chain().focus().toggleTaskList().run(),
  heading: (editor, level) =>
    editor
      .chain()
      .focus()
      .toggleHeading({ level: Number(level) as 1 })
      .run(),
  code: (editor) => editor.chain().focus().toggleCode().run(),
  underline: (editor) => editor.chain().focus().toggleUnderline().run(),
  strike: (editor) => editor.chain().focus().toggleStrike().run(),
  blockquote: (editor) => editor.chain().focus().toggleBlockquote().run(),
  orderedList: (editor) => editor.chain().focus().toggleOrderedList().run(),
  bulletList: (editor) => editor.chain().focus().toggleBulletList().run(),
  indent: (editor) => editor.chain().focus().sinkListItem(item(editor)).run(),
  outdent: (editor) => editor.chain().focus().liftListItem(item(editor)).run(),
  undo: (editor) => editor.chain().focus().undo().run(),
  redo: (editor) => editor.chain().focus().redo().run(),
};

export const applyFormat = (editor: Editor, format: Format, value?: string | number): boolean =>
  changes[format](editor, value);

/** For the buttons that can't always be pressed: whether they can be now. */
const possible: Partial<Record<Format, Change>> = {
  code: (editor) => editor.can().toggleCode(),
  indent: (editor) => editor.can().sinkListItem(item(editor)),
  outdent: (editor) => editor.can().liftListItem(item(editor)),
  undo: (editor) => editor.can().undo(),
  redo: (editor) => editor.can().redo(),
};

const selectedIn = (selection: Selection): SelectedText | null =>
  selection instanceof TextSelection && !selection.empty ? [selection.from, selection.to] : null;

export const readFormats = (editor: Editor): FormatState => ({
  active: FORMATS.filter((format) => editor.isActive(format)),
  disabled: FORMATS.filter((format) => possible[format]?.(editor) === false),
  heading: editor.isActive('heading') ? Number(editor.getAttributes('heading').level) : 0,
  href: String(editor.getAttributes('link').href ?? ''),
  selected: selectedIn(editor.state.selection),
});
