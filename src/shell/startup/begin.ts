import { configureReanimatedLogger, ReanimatedLogLevel } from 'react-native-reanimated';
import { findLeftPhoto } from '@/data/photo-taking';
import { subscribeSignIns } from '@/data/session';
import { startStartupPrefetch } from '@/data/sign-in/startup-prefetch';
import { prepareUnsent } from '@/data/unsent';
import { actAsPhone } from '@/platform/browser';
import { completePendingSignIn } from '@/platform/in-app-browser';
import { keepScrollPlaces } from '@/platform/screen/scroll-places';
import { readKeptRoute } from '../pending-route';
import { holdNativeSplash } from './useSplash';

/** Starts what can't wait for the first render. Resolves when the user's first data is there. */
export function beginStartup(): Promise<unknown> {
  configureReanimatedLogger({ level: ReanimatedLogLevel.warn, strict: false });
  holdNativeSplash();
  completePendingSignIn();
  actAsPhone();
  keepScrollPlaces();
  readKeptRoute();
  void prepareUnsent();
  subscribeSignIns(prepareUnsent);
  findLeftPhoto().catch((error) => console.error(error));
  return startStartupPrefetch();
}
