/** How a badge writes its count. */
export const countText = (count: number): string => (count > 99 ? '99+' : String(count));
