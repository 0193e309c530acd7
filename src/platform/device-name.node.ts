export const deviceName = (): string => 'Test phone';
