/*
 * Turns a path or URL into a route in steps: the scheme and host go, paths of projects, notes and
 * checklists are rewritten, and the list of known screens decides last.
 */
import { isKnownRoute } from './known-paths';
import { FRIEND_REQUESTS, locationPath } from './paths';

function pathOf(link: string): string | null {
  if (link.startsWith('/')) return link;
  try {
    const { pathname, search, hash } = new URL(link);
    return pathname + search + hash;
  } catch {
    return null;
  }
}

/**
 * "/projects/42?x=1" becomes "/tasks/42": what follows the id is dropped. Ids of notes are decoded
 * first because `locationPath` encodes them again; "a%20b" would otherwise end as "a%2520b".
 */
function mapPath(path: string): string | null {
  const [, family, segment = ''] = /^\/(projects|notes|checklists)\/([^/?#]+)/.exec(path) ?? [];
  if (family === 'projects') return `/tasks/${segment}`;
  if (family) {
    try {
      return locationPath(family === 'notes' ? 'note' : 'checklist', decodeURIComponent(segment));
    } catch {
      return null;
    }
  }
  return /friend.*request|request.*friend/i.test(path) ? FRIEND_REQUESTS : path;
}

/** The app's route for a path or a whole URL. Null if the app has no such screen. */
export function routeOfLink(link: string): string | null {
  const path = pathOf(link.trim());
  const route = path && mapPath(path);
  return route && isKnownRoute(route) ? route : null;
}
