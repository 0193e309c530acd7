/** Shrinks a text a little where it is too long for its line. */
export const fitLine = { numberOfLines: 1, adjustsFontSizeToFit: true, minimumFontScale: 0.8 } as const;
