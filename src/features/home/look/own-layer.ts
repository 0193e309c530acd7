// A phone gives each view what it needs.
export const OWN_LAYER = {};
