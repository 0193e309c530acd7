// A phone needs no help: it moves a row without drawing it again.
export const CONTAINED = {};
export const STACKED = {};
export const ROOM = {};
