/** How often the position of the dragged row is checked. */
export const NEST_DWELL_POLL_MS = 100;
const NEST_DWELL_TOLERANCE = 8;
const NEST_DWELL_MS = 700;

/** Detects that a dragged row was moved and then held still, which nests a task under another. */
export function createDwell(startedAt: number) {
  let lastHover: number | null = null;
  let stillSince = startedAt;
  let hasMoved = false;

  const moved = (at: number) => {
    stillSince = at;
    hasMoved = true;
  };

  return {
    moved,
    /** Call it regularly with the row's offset. "resting" offers to nest the row, "moving" ends the offer. */
    look(hover: number, at: number): 'moving' | 'waiting' | 'resting' {
      const isMoving = lastHover !== null && Math.abs(hover - lastHover) > NEST_DWELL_TOLERANCE;
      if (isMoving) moved(at);
      lastHover = hover;
      if (isMoving) return 'moving';
      return hasMoved && at - stillSince >= NEST_DWELL_MS ? 'resting' : 'waiting';
    },
  };
}

export type Dwell = ReturnType<typeof createDwell>;
