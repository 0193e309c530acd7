export const COLOURS = {
  ink: '#243F46',
  text: '#33494F',
  muted: '#748487',
  faint: '#9AA8AA',
  line: '#E3EBEB',
  accent: '#2F7380',
  border: '#B8C8CB',
  white: '#FFFFFF',
};
