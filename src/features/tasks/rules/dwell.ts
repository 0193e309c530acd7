/** How often the dragged row's place is looked at. */
export const NEST_DWELL_POLL_MS = 100;
const NEST_DWELL_TOLERANCE = 8;
const NEST_DWELL_MS = 700;

/** Tells when a dragged row, once it has moved, has been held still long enough to mean something. */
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
    /** Takes the row's offset at a time. "moving" ends whatever a rest had brought. */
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
