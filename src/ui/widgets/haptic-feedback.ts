import { type HapticKind, vibrate } from '@/platform/haptics';

// Failures are ignored: no caller depends on a vibration.
const play = (kind: HapticKind) => () => void vibrate(kind).catch(() => undefined);

export const hapticFeedback = {
  light: play('light'),
  medium: play('medium'),
  heavy: play('heavy'),
  selection: play('selection'),
  success: play('success'),
  warning: play('warning'),
  error: play('error'),
};

export default hapticFeedback;
