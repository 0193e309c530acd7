/** A browser doesn't shrink texts: a long one takes a second line. */
export const fitLine = { numberOfLines: 2 } as const;
