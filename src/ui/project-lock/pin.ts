export const PIN_LENGTH = 4;

/** The digits after a key: one more, or one less for "delete". Null when the key changes nothing. */
export function afterKey(digits: string, key: string): string | null {
  if (key === 'delete') return digits.slice(0, -1);
  return digits.length < PIN_LENGTH ? digits + key : null;
}

/** The icon for fingerprint and face, on keys and in lists. */
export const biometricIconName = () => 'finger-print' as const;
