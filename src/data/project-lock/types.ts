import type { Id } from '../records';

/** What subscribers see. Every change brings a new object. */
export type ProjectLockSnapshot = {
  /** Whose state it is; "" while nobody is signed in. */
  userId: string;
  /** The state is known, from the device's copy or from the server. Until then, any project may be locked. */
  loaded: boolean;
  /** Why the last load failed; null once the state is known. */
  failure: unknown;
  hasPin: boolean;
  lockedIds: ReadonlySet<Id>;
  /** Locked projects that are open until the app is left or their last screen closes. */
  unlockedIds: ReadonlySet<Id>;
  biometricEnabled: boolean;
  biometricAvailable: boolean;
  /** The device keeps the PIN, so that a finger or face can stand in for it. */
  hasRememberedPin: boolean;
};

/** What the device keeps to check a PIN without a connection. Never shown to subscribers. */
export type Secret = {
  pinDigest: string;
  salt: string;
  pin: string;
  /** How many wrong PINs in a row the device itself has refused. */
  failedAttempts: number;
  /** 0 while PINs may be tried. */
  blockedUntil: number;
};

export const NO_SECRET: Secret = { pinDigest: '', salt: '', pin: '', failedAttempts: 0, blockedUntil: 0 };

export const isValidPin = (value: unknown): boolean => /^[0-9]{4}$/.test(String(value ?? ''));
