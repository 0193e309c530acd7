/** A parameter that a link contains twice arrives as a list. Its first value counts. */
export const textOf = (param: string | string[] | undefined): string =>
  (Array.isArray(param) ? param[0] : param) ?? '';
