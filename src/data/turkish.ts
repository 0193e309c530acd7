/** Lower case by Turkish rules. A phone's script engine may lack them, so I and İ are replaced by hand. */
export const lowerTurkish = (text: string): string =>
  text
    .replace(/İ|I\u0307/g, 'i')
    .replace(/I/g, 'ı')
    .toLowerCase();

/** Lower case outside Turkish. `toLowerCase` alone turns İ into an i with another dot, which nobody can type. */
export const lowerPlain = (text: string): string => text.toLowerCase().replaceAll('i\u0307', 'i');
