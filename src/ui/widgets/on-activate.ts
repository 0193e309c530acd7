const ACTIVATE = [{ name: 'activate' }];

/**
 * What TalkBack's double tap does, for buttons without an ordinary press of their own: those that wait for two
 * taps or for a touch, or that can't take the focus. On others, it would replace the press.
 */
export const onActivate = (act?: () => void) => ({
  accessibilityActions: ACTIVATE,
  onAccessibilityAction: act,
});
