/** Every screen that a link may open; "*" stands for one id. */
const SCREENS = [
  '/home',
  '/projects',
  '/project-notes',
  '/archive',
  '/trash',
  '/notes',
  '/blank-note',
  '/checklists',
  '/checklist',
  '/checklist-item/*/*',
  '/tasks/*',
  '/assigned',
  '/task-detail/*',
  '/resource-location/*/*',
  '/project-admin/*',
  '/calendar',
  '/reminders',
  '/reminders/*',
  '/notifications',
  '/messages',
  '/chat/*',
  '/workspaces/*',
  '/workspaces/*/settings',
  '/sync-issues',
  '/profile',
  '/profile/account',
  '/profile/calendar',
  '/profile/delete-account',
  '/profile/deleted-workspaces',
  '/profile/friends',
  '/profile/invitations',
  '/profile/preferences',
  '/profile/preferences/bottom-bar',
  '/profile/support',
  '/profile/support/*',
].map((screen) => screen.split('/'));

// "." and ".." aren't ids: they would lead to another path.
const isId = (segment = '') => !/^\.{0,2}$/.test(segment);

/** `route` may carry a query and a fragment. */
export function isKnownRoute(route: string): boolean {
  const segments = (route.split(/[?#]/)[0] ?? '').split('/');
  return SCREENS.some(
    (screen) =>
      screen.length === segments.length &&
      screen.every((name, i) => (name === '*' ? isId(segments[i]) : name === segments[i])),
  );
}
