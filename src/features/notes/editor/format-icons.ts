import type { Format } from '../page/messages';

/** Paths in a box of 24 × 24, drawn as lines. */
export const FORMAT_ICONS: Record<Format, string> = {
  bold: 'M7 5h6a3.5 3.5 0 0 1 0 7H7zM7 12h7a3.5 3.5 0 0 1 0 7H7z',
  italic: 'M10 5h8M6 19h8M14 5l-4 14',
  link: 'M10 8H7a4 4 0 0 0 0 8h3M14 8h3a4 4 0 0 1 0 8h-3M8.5 12h7',
  taskList: 'M4 5h5v5H4zM4 17l2 2 3.5-4M13 7.5h7M13 17h7',
  heading: 'M6 5v14M18 5v14M6 12h12',
  code: 'M8 7l-5 5 5 5M16 7l5 5-5 5',
  underline: 'M7 4v7a5 5 0 0 0 10 0V4M5 20h14',
  strike:
    'M5 12h14M16 7.5C15.5 5.7 14 5 12 5c-2.5 0-4 1.2-4 3 0 1 .5 1.7 1.5 2.2M8 16.2c.5 1.9 2 2.8 4 2.8 2.6 0 4.2-1.2 4.2-3 0-.6-.1-1-.3-1.4',
  blockquote: 'M5 5v14M10 8h10M10 12h10M10 16h6',
  orderedList: 'M11 6h9M11 12h9M11 18h9M4 5l1.5-1v5M4 15c.3-1.2 2.6-1.1 2.6.3 0 1.1-2.6 2-2.6 3.2h2.8',
  bulletList: 'M10 6h10M10 12h10M10 18h10M5 6h.01M5 12h.01M5 18h.01',
  indent: 'M4 5h16M12 10h8M12 14h8M4 19h16M4 9.5l3 2.5-3 2.5',
  outdent: 'M4 5h16M12 10h8M12 14h8M4 19h16M7 9.5l-3 2.5 3 2.5',
  undo: 'M8 5L4 9l4 4M4 9h10a5.5 5.5 0 0 1 0 11H9',
  redo: 'M16 5l4 4-4 4M20 9H10a5.5 5.5 0 0 0 0 11h5',
};
