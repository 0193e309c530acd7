/**
 * Makes a browser draw a view separately from what moves over it. Without this style, a browser that has no
 * graphics card draws dark squares around the moving parts.
 */
export const OWN_LAYER = { willChange: 'opacity' };
