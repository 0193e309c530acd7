/** A count as badges show it. */
export const countText = (count: number): string => (count > 99 ? '99+' : String(count));
