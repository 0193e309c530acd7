import type { Paragraph, TextStyle } from '@/platform/drawing-surface';
import type { SharePayload } from '../payload/types';
import { flowRows, type Row, type RowKind } from './rows';

export const COLUMN_WIDTH = 840;
const MARKER_SPACE = 58;
const LINES_PER_ROW = 2;
/** More rows than this never fit, however short they are. */
const MOST_ROWS = 60;

type RowLook = TextStyle & { gap: number; minHeight: number; markerSpace: number };

const PLAIN: RowLook = { size: 34, weight: 400, gap: 12, minHeight: 0, markerSpace: 0 };
const BOLD: RowLook = { size: 36, weight: 700, gap: 22, minHeight: 0, markerSpace: 0 };

export const ROW_LOOKS: Record<RowKind, RowLook> = {
  task: BOLD,
  heading: BOLD,
  check: { ...PLAIN, minHeight: 40, markerSpace: MARKER_SPACE },
  bullet: { ...PLAIN, markerSpace: MARKER_SPACE },
  body: PLAIN,
  empty: PLAIN,
};

export const TITLE: TextStyle = { size: 60, weight: 700 };
export const META: TextStyle = { size: 28, weight: 500 };

function rowParagraph({ kind, text, indent }: Row): Paragraph {
  const { size, weight, markerSpace } = ROW_LOOKS[kind];
  return { text, size, weight, width: COLUMN_WIDTH - indent - markerSpace, maxLines: LINES_PER_ROW };
}

export type PictureContent = {
  rows: Row[];
  /** How many rows are left out because they can't fit in any case. */
  surplus: number;
  /** The title, the line of facts, then a text for each row. */
  paragraphs: Paragraph[];
};

/** What the card shows. Measure its `paragraphs` before `layoutPicture` places them. */
export function pictureContent(payload: SharePayload): PictureContent {
  const all = flowRows(payload);
  const rows = all.slice(0, MOST_ROWS);
  const title = { ...TITLE, text: payload.title, width: COLUMN_WIDTH, maxLines: 3 };
  const meta = { ...META, text: payload.meta.join('  ·  '), width: COLUMN_WIDTH, maxLines: 2 };
  return { rows, surplus: all.length - rows.length, paragraphs: [title, meta, ...rows.map(rowParagraph)] };
}
