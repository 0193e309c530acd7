/** A row follows the finger only this far. */
const SWIPE_LIMIT = 130;
/** A row has to be pulled farther than this before anything happens. */
const SWIPE_TRIGGER = 80;

export function clampTravel(travel: number, canSnooze: boolean): number {
  'worklet';
  return Math.min(SWIPE_LIMIT, Math.max(canSnooze ? -SWIPE_LIMIT : 0, travel));
}

/** What happens if a row is released at this offset. */
export function actionAt(offset: number): 'complete' | 'snooze' | null {
  'worklet';
  if (offset > SWIPE_TRIGGER) return 'complete';
  return offset < -SWIPE_TRIGGER ? 'snooze' : null;
}
