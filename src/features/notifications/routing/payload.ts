/** The data of a push, a local notification or a record of the server: all are read alike. */
export type NotificationPayload = object | null | undefined;

type Fields = Record<string, unknown>;

const fieldsOf = (value: unknown): Fields =>
  (typeof value === 'object' && value !== null ? value : {}) as Fields;

/** The first value under `keys` that isn't empty, or "". A key can be in `payload` or in its `data`. */
function find(payload: NotificationPayload, ...keys: string[]): string {
  const top = fieldsOf(payload);
  const inner = fieldsOf(top.data);
  for (const key of keys) {
    const text = String(top[key] ?? inner[key] ?? '');
    if (text) return text;
  }
  return '';
}

export const typeOf = (payload: NotificationPayload): string =>
  find(payload, 'type', 'notificationType').toLowerCase();

export const resourceTypeOf = (payload: NotificationPayload): string =>
  find(payload, 'resourceType', 'resource_type').toLowerCase();

export const resourceIdOf = (payload: NotificationPayload): string =>
  find(payload, 'resourceId', 'resource_id');

/** A reminder has the id of its resource in `sourceId`. */
export const targetIdOf = (payload: NotificationPayload): string =>
  find(payload, 'resourceId', 'resource_id', 'sourceId');

export const supportTicketIdOf = (payload: NotificationPayload): string =>
  find(payload, 'supportTicketId', 'support_ticket_id', 'resourceId');

export const workspaceIdOf = (payload: NotificationPayload): string =>
  find(payload, 'workspaceId', 'resourceId');

export const conversationIdOf = (payload: NotificationPayload): string =>
  find(payload, 'conversationId', 'conversation_id', 'chatId', 'chat_id');

/** The id under which a payload names one kind of thing, such as `taskId` or `task_id`. */
export const namedIdOf = (
  payload: NotificationPayload,
  kind: 'reminder' | 'task' | 'project' | 'note' | 'checklist',
): string => find(payload, `${kind}Id`, `${kind}_id`);

export const linkOf = (payload: NotificationPayload): string =>
  find(payload, 'url', 'link', 'deepLink', 'deep_link');

/** The project that contains the resource, as the server's list of notifications names it. */
export const contextProjectIdOf = (payload: NotificationPayload): string =>
  String(fieldsOf(fieldsOf(fieldsOf(payload).context).project).id ?? '');
