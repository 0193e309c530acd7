import { askBiometrics, biometricsReady } from '@/platform/identity/biometrics';
import { openedLock } from './open';
import type { ProjectLockSnapshot } from './types';
import { currentLock, publish, store } from './user-lock';

export const isBiometricAvailable = (): Promise<boolean> => biometricsReady().catch(() => false);

/** False when the user declines, isn't recognised or the device can't ask. */
export const authenticateWithBiometrics = (message: string, cancelLabel: string): Promise<boolean> =>
  askBiometrics(message, cancelLabel).catch(() => false);

export const canUseBiometricPin = (snapshot: ProjectLockSnapshot): boolean =>
  snapshot.biometricEnabled && snapshot.biometricAvailable && snapshot.hasRememberedPin;

/** The remembered PIN after a successful biometric check, or null. */
export async function pinFromBiometrics(message: string, cancelLabel: string): Promise<string | null> {
  const lock = await openedLock();
  if (!lock.secret.pin || !lock.snapshot.biometricEnabled) return null;
  const isRecognised = await authenticateWithBiometrics(message, cancelLabel);
  return (isRecognised && lock === currentLock() && lock.secret.pin) || null;
}

/** Turning it on needs a PIN and a successful biometric check. Returns whether the setting was changed. */
export async function setBiometricEnabled(
  biometricEnabled: boolean,
  message: string,
  cancelLabel: string,
): Promise<boolean> {
  const lock = await openedLock();
  if (biometricEnabled) {
    if (!lock.snapshot.hasPin) return false;
    if (!(await authenticateWithBiometrics(message, cancelLabel))) return false;
  }
  publish(lock, { biometricEnabled });
  await store(lock);
  return true;
}
