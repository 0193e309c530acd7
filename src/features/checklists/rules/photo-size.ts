const LONGEST_SIDE = 1280;

/** How a photo is made smaller before it is sent; nothing for one that is small enough. */
export function photoResize({ width = 0, height = 0 }: { width?: number; height?: number }) {
  if (width >= height && width > LONGEST_SIDE) return { width: LONGEST_SIDE };
  return height > width && height > LONGEST_SIDE ? { height: LONGEST_SIDE } : undefined;
}
