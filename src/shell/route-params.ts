/** A key that stands twice in a link arrives as a list; its first value counts. */
export const textOf = (param: string | string[] | undefined): string =>
  (Array.isArray(param) ? param[0] : param) ?? '';
