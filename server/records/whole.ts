/** All fields of a record as the app knows it, but the one that the app sets itself. */
export type Whole<Shown> = Record<Exclude<keyof Shown, 'syncStatus'>, unknown>;
