import { Highlight } from '@tiptap/extension-highlight';
import { TaskItem, TaskList } from '@tiptap/extension-list';
import { TableKit } from '@tiptap/extension-table';
import { Color, TextStyle } from '@tiptap/extension-text-style';
import { StarterKit } from '@tiptap/starter-kit';
import { isLinkTarget } from '../html/targets';
import { NoteImage } from './note-image';
import { CellPaste } from './paste';

/** Everything that a note may hold. The editor removes anything else from a note with the first key press. */
export const extensions = [
  StarterKit.configure({
    // An added empty line at the end would change a note that the user only looks at.
    trailingNode: false,
    link: {
      openOnClick: false,
      HTMLAttributes: { target: null, rel: null },
      isAllowedUri: (address) => isLinkTarget(address),
    },
  }),
  TaskList,
  TaskItem.configure({
    nested: true,
    a11y: { checkboxLabel: ({ firstChild }) => firstChild?.textContent || '–' },
  }),
  TableKit.configure({ table: { resizable: false, renderWrapper: false } }),
  CellPaste,
  TextStyle,
  Color,
  Highlight.configure({ multicolor: true }),
  NoteImage.configure({ allowBase64: true }),
];
