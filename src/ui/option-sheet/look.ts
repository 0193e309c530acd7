/** Colours of the option sheet that the palette doesn't have. */
export const sheetLook = (isDark: boolean) =>
  isDark
    ? {
        backdrop: 'rgba(0,0,0,0.58)',
        handle: '#484C54',
        row: '#25282E',
        selectedRow: 'rgba(120,169,138,0.22)',
        check: '#E4F3E9',
        checkBox: '#35443B',
        dotRing: 'rgba(255,255,255,0.18)',
      }
    : {
        backdrop: 'rgba(55,48,43,0.26)',
        handle: '#E3E4E9',
        row: '#F2F3F5',
        selectedRow: 'rgba(169,203,180,0.28)',
        check: '#3A5C46',
        checkBox: '#FFFFFF',
        dotRing: 'rgba(0,0,0,0.12)',
      };
