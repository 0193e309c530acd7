import { notificationRoute } from './notification-route';
import { projectFocusPath, projectPath, projectResourcePath } from './paths';
import { contextProjectIdOf, type NotificationPayload, resourceIdOf, resourceTypeOf } from './payload';

/** `parent` is opened first, beneath `route`. */
export type NotificationTarget = { route: string | null; parent: string | null };

/** The path to what the notification is about, within its project. */
function placeInProject(payload: NotificationPayload): string | null {
  const projectId = contextProjectIdOf(payload);
  const id = resourceIdOf(payload);
  const type = resourceTypeOf(payload);
  if (!projectId) return null;
  if (type === 'task' || type === 'subtask') return projectFocusPath(projectId, id);
  return id && (type === 'note' || type === 'checklist') ? projectResourcePath(projectId, type, id) : null;
}

/** The screen to which "back" leads from a chat: what the chat is about. */
function placeBeneathChat(payload: NotificationPayload): string | null {
  const type = resourceTypeOf(payload);
  const id = resourceIdOf(payload);
  if (type === 'subtask') return null;
  return type === 'project' && id ? projectPath(id) : placeInProject(payload);
}

export function notificationNavigation(payload: NotificationPayload): NotificationTarget {
  const route = notificationRoute(payload);
  if (!route) return { route: null, parent: null };
  if (route.startsWith('/chat/')) return { route, parent: placeBeneathChat(payload) };
  return { route: placeInProject(payload) ?? route, parent: null };
}
