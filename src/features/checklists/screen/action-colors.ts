/** Colours for a checklist's actions that the theme doesn't have. */
export const actionColors = (isDark: boolean) =>
  isDark
    ? { reminder: '#82A7C7', archive: '#D9AA62', delete: '#EF8C94' }
    : { reminder: '#557DB5', archive: '#9A6A24', delete: '#C3535C' };
