import { type HapticKind, vibrate } from '@/platform/haptics';

// Whether anything is felt never matters to the caller.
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
