/** Lower case by Turkish rules. The phone's script engine may not know the locale, so I and İ go by hand. */
export const turkishLowerCase = (text: string): string =>
  text.replaceAll('I', 'ı').replaceAll('İ', 'i').toLowerCase();
