import { setTimeout as rest } from 'node:timers/promises';
import type { CDPSession, Locator } from 'playwright-core';

const PRESS_MS = 80;
const FRAME_MS = 16;
const FLICK_STEPS = 24;
const GLIDE_MS = 500;

/** A finger that keeps a steady pace, however slow the page is, and causes no work but that of the touch. */
export function fingerOf(session: CDPSession) {
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', at?: { x: number; y: number }) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: at ? [at] : [] });

  return {
    /** Finds the place now and returns the tap for later: finding it is work for the page, too. */
    async aimAt(locator: Locator) {
      const box = (await locator.boundingBox())!;
      const at = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
      return async () => {
        await send('touchStart', at);
        await rest(PRESS_MS);
        await send('touchEnd');
      };
    },

    async flick(times: number, from: number, to: number) {
      for (let time = 0; time < times; time += 1) {
        await send('touchStart', { x: 200, y: from });
        const moves = [];
        for (let step = 1; step <= FLICK_STEPS; step += 1) {
          moves.push(send('touchMove', { x: 200, y: from + ((to - from) * step) / FLICK_STEPS }));
          await rest(FRAME_MS);
        }
        await Promise.all([...moves, send('touchEnd')]);
        await rest(GLIDE_MS);
      }
    },
  };
}
