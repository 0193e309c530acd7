// The phone of a test has no reader.
export const biometricsReady = async (): Promise<boolean> => false;
export const askBiometrics = async (_message: string, _cancelLabel: string): Promise<boolean> => false;
