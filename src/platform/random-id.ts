import * as Crypto from 'expo-crypto';

/** A random UUID; null where the device can make none. */
export function randomUuid(): string | null {
  try {
    return Crypto.randomUUID();
  } catch {
    return null;
  }
}
