import { createSidewaysDrag } from '../pickers';
import { monthAfterDrag } from './range';

const isSideways = (dx: number, dy: number) => Math.abs(dx) > 12 && Math.abs(dx) > Math.abs(dy);

/** Changes the month by a sideways drag; every other touch is left to the calendar. */
export const createMonthDrag = (changeMonth: (by: 1 | -1) => void) =>
  createSidewaysDrag({
    claims: isSideways,
    onRelease: (dx) => {
      const by = monthAfterDrag(dx);
      if (by !== 0) changeMonth(by);
    },
  });
