import { create } from 'qrcode';
import type { Shape } from '@/platform/drawing-surface';
import { COLOURS } from './colours';

const AREA = { x: 872, y: 64, size: 132 };

/** The URL as a QR code. Its squares are rounded up, so that neighbours meet without gaps. */
export function qrRects(url: string): Shape[] {
  if (!url) return [];
  const { modules } = create(url, { errorCorrectionLevel: 'M' });
  const step = AREA.size / modules.size;
  const side = Math.ceil(step);
  const shapes: Shape[] = [
    { draw: 'box', x: AREA.x, y: AREA.y, width: AREA.size, height: AREA.size, fill: COLOURS.white },
  ];
  for (let row = 0; row < modules.size; row += 1) {
    for (let column = 0; column < modules.size; column += 1) {
      if (!modules.get(row, column)) continue;
      const place = { x: AREA.x + column * step, y: AREA.y + row * step };
      shapes.push({ draw: 'box', ...place, width: side, height: side, fill: COLOURS.ink });
    }
  }
  return shapes;
}
