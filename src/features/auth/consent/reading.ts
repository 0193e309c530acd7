/** A document counts as read this close to its end, in layout points. */
const TOLERANCE = 48;

/** Whether the end can be seen; unknown heights are 0. */
export const reachesEnd = (visible: number, content: number, offset = 0): boolean =>
  visible > 0 && content > 0 && visible + offset >= content - TOLERANCE;
