/**
 * Makes a browser draw a view apart from what moves over it. Otherwise, without a graphics card, it draws dark
 * squares around whatever moves there.
 */
export const OWN_LAYER = { willChange: 'opacity' };
