/**
 * Gives a view its own layer. Without one, a browser that has no graphics card draws dark squares around
 * whatever moves over the view.
 */
export const OWN_LAYER = { willChange: 'opacity' };
