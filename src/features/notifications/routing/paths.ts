/** Builds a path in the app. Ids are encoded, so that none can lead elsewhere. */
const fill = (texts: TemplateStringsArray, ...ids: string[]): string =>
  texts.reduce((path, text, i) => path + encodeURIComponent(ids[i - 1] ?? '') + text);

export const FRIEND_REQUESTS = '/profile/friends?tab=incoming';

export const projectPath = (id: string) => fill`/tasks/${id}`;
export const projectFocusPath = (id: string, taskId: string) =>
  taskId ? fill`/tasks/${id}?focus=${taskId}` : projectPath(id);
export const projectResourcePath = (id: string, type: string, resourceId: string) =>
  fill`/tasks/${id}?resource=${`${type}:${resourceId}`}`;
export const taskPath = (id: string) => fill`/task-detail/${id}`;
export const locationPath = (type: 'note' | 'checklist', id: string) =>
  fill`/resource-location/${type}/${id}`;
export const reminderPath = (id: string) => fill`/reminders/${id}`;
export const supportPath = (id: string) => fill`/profile/support/${id}`;
export const workspaceSettingsPath = (id: string) => fill`/workspaces/${id}/settings`;
export const chatPath = (id: string, resourceType: string) => fill`/chat/${id}?resourceType=${resourceType}`;

/** An item's id has the form `checklistId:itemId`. Without the second part it means the whole checklist. */
export function checklistItemPath(id: string): string {
  const [checklistId = '', itemId = ''] = id.split(':');
  return itemId ? fill`/checklist-item/${checklistId}/${itemId}` : locationPath('checklist', checklistId);
}
