export type HapticKind = 'light' | 'medium' | 'heavy' | 'selection' | 'success' | 'warning' | 'error';

// A browser gives no touch feedback.
export const vibrate = async (_kind: HapticKind): Promise<void> => undefined;
