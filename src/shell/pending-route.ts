import { after } from '@/platform/clock';
import { keyValueStore } from '@/platform/storage/key-value-store';
import type { AppRoute } from './app-route';
import { isSignInPath } from './sign-in-paths';

let pending: string | null = null;
let openGate = (): void => {};
const gate = new Promise<void>((resolve) => {
  openGate = resolve;
});

/** Keeps the route of a notification or a link until somebody is signed in. The last one wins. */
export function savePendingNotificationRoute(route: string | null | undefined): void {
  if (route && !isSignInPath(pathOf(route))) pending = route;
}

const KEPT = 'vemra:kept-route:v1';
let kept = Promise.resolve();

/** Lets `start` start the app anew with this route. It returns only if that fails, and the route is then forgotten. */
export async function startAt(route: string, start: () => Promise<void>): Promise<void> {
  await keyValueStore.set(KEPT, route);
  await start().finally(() => keyValueStore.delete(KEPT));
}

/** Call this at start-up. */
export function readKeptRoute(): void {
  const read = async () => {
    const route = await keyValueStore.get(KEPT);
    if (route) await keyValueStore.delete(KEPT);
    // A notification that was tapped meanwhile is newer.
    if (!pending) savePendingNotificationRoute(route);
  };
  kept = read().catch((error) => console.error(error));
}

const pathOf = (route: string): string => route.split(/[?#]/)[0] ?? '';

/** Call this once it is known whether a tapped notification started the app. `openAfterAuth` waits for it. */
export const markInitialNotificationResponseChecked = (): void => openGate();

export async function takePendingNotificationRoute(): Promise<string | null> {
  await Promise.all([gate, kept]);
  const route = pending;
  pending = null;
  return route;
}

type Navigator = {
  canDismiss: () => boolean;
  dismissAll: () => void;
  replace: (route: AppRoute) => void;
  push: (route: AppRoute) => void;
};

/** Opens a route with no screen beneath: "back" must not lead to a sign-in form or to another user's pages. */
export function openAlone(router: Omit<Navigator, 'push'>, route: AppRoute): void {
  if (router.canDismiss()) router.dismissAll();
  router.replace(route);
}

/** Leaves the sign-in screens for the start page and, on top of it, the route that waited for the sign-in. */
export async function openAfterAuth(
  router: Navigator,
  getStartRoute: () => Promise<AppRoute>,
): Promise<void> {
  const route = await takePendingNotificationRoute();
  const startRoute = await getStartRoute();
  openAlone(router, startRoute);
  // The start page must be open first.
  if (route && route !== startRoute) after(0, () => router.push(route));
}
