// Only browsers need this.
export const OWN_LAYER = {};
