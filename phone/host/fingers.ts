import { setTimeout as wait } from 'node:timers/promises';
import type { Gestures, Way } from './gestures.ts';
import type { DrawnView } from './screen.ts';

// Longer than every long press in the app.
const HOLD_MS = 700;
const FRAME_MS = 16;
const STEPS = 8;

export type Move = {
  by: Partial<Way>;
  /** Rests before it moves, to pick something up. */
  hold?: boolean;
  /** The phone takes the touch away before the finger goes up, as when a call comes in. */
  isCancelled?: boolean;
};

/** A finger comes down on the last of these views, and moves. It stays down. */
export async function moveFinger(
  gestures: Gestures,
  path: readonly DrawnView[],
  { by: { x = 0, y = 0 }, hold = false }: Move,
) {
  gestures.down(path);
  await wait(hold ? HOLD_MS : FRAME_MS);
  for (let step = 1; step <= STEPS; step += 1) {
    gestures.move({ x: (x * step) / STEPS, y: (y * step) / STEPS });
    await wait(FRAME_MS);
  }
}
