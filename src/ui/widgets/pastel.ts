type Pastel = { bg: string; text: string };

const PASTELS: { light: Pastel; dark: Pastel }[] = [
  { light: { bg: '#F4DCD3', text: '#9A4F38' }, dark: { bg: '#4A332C', text: '#EBBBA8' } },
  { light: { bg: '#F3E6C4', text: '#8A6A1E' }, dark: { bg: '#473D25', text: '#E6CF8F' } },
  { light: { bg: '#E2E4C9', text: '#5F6A2E' }, dark: { bg: '#373B26', text: '#C9D09A' } },
  { light: { bg: '#F1D6C6', text: '#94502A' }, dark: { bg: '#4A3226', text: '#E8B696' } },
  { light: { bg: '#ECD3D6', text: '#844150' }, dark: { bg: '#432E33', text: '#E0AEB8' } },
  { light: { bg: '#EEDFCC', text: '#7E5A35' }, dark: { bg: '#433629', text: '#DFC2A0' } },
  { light: { bg: '#DCE3D3', text: '#4F6644' }, dark: { bg: '#313A2D', text: '#B9CBA8' } },
  { light: { bg: '#F6DEC4', text: '#A0581C' }, dark: { bg: '#4B3523', text: '#F0BF8C' } },
];

/** The same text has the same colours on every device. */
export function pastelFor(text: string, isDark: boolean): Pastel {
  let hash = 0;
  for (const character of text) hash = (Math.imul(hash, 31) + character.charCodeAt(0)) >>> 0;
  return PASTELS[hash % PASTELS.length]![isDark ? 'dark' : 'light'];
}
