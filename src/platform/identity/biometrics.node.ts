/** The fingerprint reader of a test's phone. There is none unless the test sets `isReady`. */
export const reader = { isReady: false, recognises: false };

export const biometricsReady = async (): Promise<boolean> => reader.isReady;
export const askBiometrics = async (_message: string, _cancelLabel: string): Promise<boolean> =>
  reader.recognises;
