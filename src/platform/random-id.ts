import * as Crypto from 'expo-crypto';

/** A random UUID; null where the device can make none. */
export function randomUuid(): string | null {
  try {
    return Crypto.randomUUID();
  } catch {
    return null;
  }
}

/** An ordinary random number from 0 up to 1, for delays and the like. */
export const random = (): number => Math.random();
