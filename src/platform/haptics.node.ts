export type HapticKind = 'light' | 'medium' | 'heavy' | 'selection' | 'success' | 'warning' | 'error';

// The phone of a test gives no touch feedback.
export const vibrate = async (_kind: HapticKind): Promise<void> => undefined;
