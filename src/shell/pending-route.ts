import { after } from '@/platform/clock';
import type { AppRoute } from './app-route';
import { isSignInPath } from './sign-in-paths';

let pending: string | null = null;
let openGate = (): void => {};
const gate = new Promise<void>((resolve) => {
  openGate = resolve;
});

/** Keeps where a notification or a link leads until somebody is signed in. The last one wins. */
export function savePendingNotificationRoute(route: string | null | undefined): void {
  if (route && !isSignInPath(pathOf(route))) pending = route;
}

const pathOf = (route: string): string => route.split(/[?#]/)[0] ?? '';

/** From now on it is known whether a tapped notification started the app. */
export const markInitialNotificationResponseChecked = (): void => openGate();

export async function takePendingNotificationRoute(): Promise<string | null> {
  await gate;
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

/** Leaves no screen beneath: "back" must not lead to a sign-in form or to another user's pages. */
export function openAlone(router: Omit<Navigator, 'push'>, route: AppRoute): void {
  if (router.canDismiss()) router.dismissAll();
  router.replace(route);
}

/** The way out of the sign-in screens: the start page, and above it what the user was on the way to. */
export async function openAfterAuth(
  router: Navigator,
  getStartRoute: () => Promise<AppRoute>,
): Promise<void> {
  const route = await takePendingNotificationRoute();
  const startRoute = await getStartRoute();
  openAlone(router, startRoute);
  // Once the start page has taken its place.
  if (route && route !== startRoute) after(0, () => router.push(route));
}
