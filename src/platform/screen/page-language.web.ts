export function tellPageLanguage(language: string): void {
  document.documentElement.lang = language;
}
