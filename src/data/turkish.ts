/** Lower case by Turkish rules. The phone's script engine may not know the locale, so I and İ go by hand. */
export const lowerTurkish = (text: string): string =>
  text
    .replace(/İ|I\u0307/g, 'i')
    .replace(/I/g, 'ı')
    .toLowerCase();
