// Only browsers need this style: see `own-layer.web.ts`.
export const OWN_LAYER = {};
