const LINK_SCHEMES = ['http', 'https', 'mailto', 'tel'];
/** The last is a pasted picture that isn't stored yet: see `page/pasted-pictures.ts`. */
const IMAGE_SCHEMES = ['http', 'https', 'pasted'];

function isAllowed(target: unknown, schemes: readonly string[]): boolean {
  // A browser ignores these characters in an address, so a forbidden scheme could hide behind them.
  // biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what is looked for.
  const clean = String(target ?? '').replace(/[\u0000-\u0020\u007f-\u009f]/g, '');
  if (clean === '' || clean.startsWith('//')) return false;
  const scheme = /^([a-z][a-z0-9+.-]*):/i.exec(clean)?.[1];
  return scheme === undefined || schemes.includes(scheme.toLowerCase());
}

/** Whether a note may link to this: a web page, a mail address, a phone number, or a relative address. */
export const isLinkTarget = (target: unknown): boolean => isAllowed(target, LINK_SCHEMES);
export const isImageTarget = (target: unknown): boolean => isAllowed(target, IMAGE_SCHEMES);

/** Whether an address leads out of the app, to something that the device can open. */
export const isOutside = (address: string): boolean => /^\s*(https?|mailto|tel):/i.test(address);
