import { configureReanimatedLogger, ReanimatedLogLevel } from 'react-native-reanimated';
import { startStartupPrefetch } from '@/data/startup-prefetch';
import { keepScrollPlaces } from '@/platform/scroll-places';
import { holdNativeSplash } from './useSplash';

/** What can't wait for the first drawing. Settles when the user's first data is there. */
export function beginStartup(): Promise<unknown> {
  configureReanimatedLogger({ level: ReanimatedLogLevel.warn, strict: false });
  holdNativeSplash();
  keepScrollPlaces();
  return startStartupPrefetch();
}
