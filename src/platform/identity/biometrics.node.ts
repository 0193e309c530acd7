/** The reader of a test's phone: without one unless the test says so. */
export const reader = { isReady: false, recognises: false };

export const biometricsReady = async (): Promise<boolean> => reader.isReady;
export const askBiometrics = async (_message: string, _cancelLabel: string): Promise<boolean> =>
  reader.recognises;
