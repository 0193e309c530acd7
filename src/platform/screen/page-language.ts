/** Sets the page's language for screen readers and translators. On a phone, nothing needs it. */
export const tellPageLanguage = (_language: string): void => undefined;
