// A browser offers no biometrics to the app.
export const biometricsReady = async (): Promise<boolean> => false;
export const askBiometrics = async (_message: string, _cancelLabel: string): Promise<boolean> => false;
