/** Tells the page's language to those who read it aloud or translate it. A phone asks nobody. */
export const tellPageLanguage = (_language: string): void => undefined;
