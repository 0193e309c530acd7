import * as LocalAuthentication from 'expo-local-authentication';

/** True when the device has a reader and a finger or face is enrolled. */
export async function biometricsReady(): Promise<boolean> {
  if (!(await LocalAuthentication.hasHardwareAsync())) return false;
  return LocalAuthentication.isEnrolledAsync();
}

/** Asks for a finger or face, never for the device's passcode. */
export async function askBiometrics(message: string, cancelLabel: string): Promise<boolean> {
  const result = await LocalAuthentication.authenticateAsync({
    promptMessage: message,
    cancelLabel,
    disableDeviceFallback: true,
    fallbackLabel: '',
  });
  return result.success;
}
