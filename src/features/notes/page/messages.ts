import type { NoteStroke } from '@/data/records';
import type { EditorBlock } from '../drawing/strokes';

/** Pictures as data URLs, by their address and by the id of their file. */
export type ImagePreviewMap = Record<string, string>;

/** `content` is a data URL. `source` names the picture until it is a photo. */
export type PastedPicture = { source: string; content: string };

/**
 * What has become of new pictures, by their short address: the photo's address, null if one couldn't be stored, ''
 * while the app is storing it.
 */
export type NewPictures = Readonly<Record<string, string | null>>;

export type EditorMode = 'text' | 'draw';

export type PageTheme = {
  text: string;
  bg: string;
  primary: string;
  border: string;
  isDark: boolean;
};

/** All that the page shows, except the note's text. */
export type PageState = {
  theme: PageTheme;
  mode: EditorMode;
  /** Whether one may write; else the text can only be read and scrolled. */
  editable: boolean;
  /** The note's name, for a screen reader. */
  label: string;
  strokes: readonly NoteStroke[];
  previews: ImagePreviewMap;
  pictures: NewPictures;
  /** CSS selectors for the blocks that others have changed. */
  changedBlocks: readonly string[];
};

export const FORMATS = [
  'bold',
  'italic',
  'link',
  'taskList',
  'heading',
  'code',
  'underline',
  'strike',
  'blockquote',
  'orderedList',
  'bulletList',
  'indent',
  'outdent',
  'undo',
  'redo',
] as const;
export type Format = (typeof FORMATS)[number];

/** What the formatting buttons show for the place where the caret is. */
export type FormatState = {
  active: Format[];
  disabled: Format[];
  heading: number;
  href: string;
  selected: SelectedText | null;
};

/** The places in the text between which it is selected. */
export type SelectedText = [from: number, to: number];

/** From the app to the page. */
export type PageCommand =
  | { type: 'show'; state: Partial<PageState> }
  /** `reports`: how many changes the app had received. If the page has sent more, it keeps its own text. */
  | { type: 'content'; html: string; textNumber: number; reports: number }
  /** Counts as a change by the user, and can be undone. */
  | { type: 'replace'; html: string }
  /** `selected` is selected again if only a caret is left there. */
  | { type: 'format'; format: Format; value?: string | number; selected?: SelectedText | null }
  | { type: 'color'; color: string | null }
  | { type: 'insertImage'; src: string }
  | { type: 'removeImage'; src: string }
  | { type: 'restoreImage'; src: string }
  | { type: 'insertHtml'; html: string }
  | { type: 'scrollBy'; dy: number }
  | { type: 'extend' }
  | { type: 'blur' };

/** From the page to the app. */
export type EditorMessage =
  | { type: 'ready' }
  /** `textNumber`: that of the last text from the app which the page has shown. */
  | { type: 'note-change'; payload: { html: string; textNumber: number; reports: number } }
  | { type: 'note-formats'; payload: FormatState }
  | { type: 'note-touch' }
  /** The user begins to write. */
  | { type: 'note-focus' }
  | { type: 'note-link'; payload: string }
  | { type: 'note-blocks'; payload: EditorBlock[] }
  | { type: 'note-scroll'; payload: number }
  /** Whether a table or code is scrolled sideways, or something is selected. */
  | { type: 'note-aside'; payload: boolean }
  | { type: 'note-image-select'; payload: boolean }
  | { type: 'note-image-press'; payload: string }
  | { type: 'markdown-paste'; payload: string }
  | { type: 'picture-paste'; payload: PastedPicture[] }
  | { type: 'note-debug'; payload: string };
