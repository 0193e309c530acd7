/** Without a graphics card a browser draws dark squares around whatever flies over the view. */
export const OWN_LAYER = { willChange: 'opacity' };
