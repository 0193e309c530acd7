import { configureReanimatedLogger, ReanimatedLogLevel } from 'react-native-reanimated';
import { startStartupPrefetch } from '@/data/sign-in/startup-prefetch';
import { prepareUnsent } from '@/data/unsent';
import { actAsPhone } from '@/platform/browser';
import { keepScrollPlaces } from '@/platform/screen/scroll-places';
import { holdNativeSplash } from './useSplash';

/** What can't wait for the first drawing. Settles when the user's first data is there. */
export function beginStartup(): Promise<unknown> {
  configureReanimatedLogger({ level: ReanimatedLogLevel.warn, strict: false });
  holdNativeSplash();
  actAsPhone();
  keepScrollPlaces();
  prepareUnsent();
  return startStartupPrefetch();
}
