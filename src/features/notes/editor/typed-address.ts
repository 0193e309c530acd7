/** Adds the scheme that people leave out when they type an address. */
export function typedAddress(text: string): string {
  const address = text.trim();
  if (!address || /^([a-z][a-z0-9+.-]*:(?!\d)|[/#?.])/i.test(address)) return address;
  return /^[^\s/@]+@[^\s/@]+\.[^\s/@]+$/.test(address) ? `mailto:${address}` : `https://${address}`;
}
