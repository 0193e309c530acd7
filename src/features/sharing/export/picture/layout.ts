import type { Measured, Picture, Shape } from '@/platform/drawing-surface';
import type { SharePayload } from '../payload/types';
import { COLOURS } from './colours';
import { COLUMN_WIDTH, META, type PictureContent, TITLE } from './paragraphs';
import { qrRects } from './qr-modules';
import { heightOf, rowShapes } from './row-shapes';

const WIDTH = 1080;
const MIN_HEIGHT = 720;
const MAX_HEIGHT = 1920;
const COLUMN = 120;
const TITLE_TOP = 274;
const HIGHEST_TITLE = 216;
const BELOW = 128;
/** Kept free for the line that counts what is left out. */
const MORE_SPACE = 54;
const SHADE = 'rgba(47,115,128,0.06)';

function frame(height: number, url: string): Shape[] {
  const card = { draw: 'box', width: 968, radius: 40 } as const;
  const tile = { draw: 'box', radius: 22, fill: COLOURS.white } as const;
  const brand = { x: 170, y: 77, lines: ['TenvoLis'], size: 46, weight: 700, colour: COLOURS.ink } as const;
  return [
    { draw: 'gradient', height, from: '#F3F7F7', to: '#E2ECEC' },
    { draw: 'circle', x: 970, y: 50, radius: 180, fill: SHADE },
    { draw: 'circle', x: 60, y: height - 20, radius: 210, fill: SHADE },
    { ...tile, x: 64, y: 64, width: 84, height: 84 },
    { draw: 'logo', x: 69, y: 69, size: 74 },
    { draw: 'text', ...brand },
    { ...tile, x: 860, y: 52, width: 156, height: 156 },
    ...qrRects(url),
    { ...card, x: 60, y: 218, height: height - 266, fill: 'rgba(36,63,70,0.08)' },
    { ...card, x: 56, y: 210, height: height - 274, fill: COLOURS.white },
  ];
}

/** Lays out the card. Its texts must have been measured on the surface that will draw them. */
export function layoutPicture(
  payload: SharePayload,
  { rows, surplus }: PictureContent,
  [title, meta, ...measured]: Measured[],
): Picture {
  if (!title || !meta) throw new Error('The texts of the picture were not measured');
  const hasMeta = payload.meta.length > 0;
  const metaTop = TITLE_TOP + Math.min(Math.ceil(title.height), HIGHEST_TITLE) + 20;
  const divider = metaTop + (hasMeta ? Math.ceil(meta.height) + 20 : 0);
  const heights = rows.map((row, i) => heightOf(row, measured[i] as Measured));
  const needed = divider + 36 + heights.reduce((sum, height) => sum + height, 0) + BELOW;
  const height = Math.max(MIN_HEIGHT, Math.min(MAX_HEIGHT, needed));

  const shapes = frame(height, payload.url);
  shapes.push({ draw: 'text', x: COLUMN, y: TITLE_TOP, lines: title.lines, ...TITLE, colour: COLOURS.ink });
  if (hasMeta)
    shapes.push({ draw: 'text', x: COLUMN, y: metaTop, lines: meta.lines, ...META, colour: COLOURS.muted });
  shapes.push({ draw: 'box', x: COLUMN, y: divider, width: COLUMN_WIDTH, height: 2, fill: COLOURS.line });

  const limit = height - BELOW;
  let y = divider + 34;
  let drawn = 0;
  for (const [i, row] of rows.entries()) {
    const isLast = i === rows.length - 1 && surplus === 0;
    const end = y + (heights[i] as number);
    if (end > limit - (needed > MAX_HEIGHT && !isLast ? MORE_SPACE : 0)) break;
    shapes.push(...rowShapes(row, measured[i] as Measured, y));
    y = end;
    drawn += 1;
  }
  const left = rows.length + surplus - drawn;
  if (left > 0) {
    const place = { x: COLUMN, y: Math.min(y + 18, height - BELOW - 38) };
    const lines = [payload.moreLabel(left)];
    shapes.push({ draw: 'text', ...place, lines, size: 30, weight: 700, colour: COLOURS.accent });
  }
  return { width: WIDTH, height, shapes };
}
