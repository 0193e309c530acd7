import { createHash } from 'node:crypto';
import type { Api, Call } from '../calls.ts';
import { unreadable } from '../refusals.ts';
import { settleReminders } from '../rules/reminders/planning.ts';
import { isConversation } from '../rules/threads.ts';
import type { Notification } from '../store/types.ts';

/** Types that belong to a thread: reading the thread marks them as read. */
const messageTypes = ['comment_created', 'reply_created', 'direct_message_created'];

export const chatKey = (row: Pick<Notification, 'resourceType' | 'resourceId'>) =>
  `${row.resourceType}:${row.resourceId}`;

export function notificationCalls(api: Api) {
  api.get('/api/notifications', (call) => {
    settleReminders(call.env);
    const items = newest(call, Math.max(1, Number(call.query.limit) || 50));
    return {
      items: items.map(({ id, userId: _userId, ...row }) => ({ _id: id, ...row })),
      unreadCount: unread(call).length,
      unreadCounts: unreadCounts(call),
    };
  });

  // The version differs whenever something was added, read, edited or deleted.
  api.get('/api/notifications/state', (call) => {
    settleReminders(call.env);
    const unreadCount = unread(call).length;
    const hash = createHash('sha1').update(JSON.stringify([unreadCount, newest(call, 50)]));
    return { version: hash.digest('base64url'), unreadCount };
  });

  api.patch('/api/notifications', (call) => {
    const { env, body } = call;
    const id = body.reference('id');
    const thread = {
      resourceType: body.text('resourceType') ?? null,
      resourceId: body.reference('resourceId') ?? null,
    };
    if (!id && !body.flag('all') && !thread.resourceId) throw unreadable('Please say what was read.');
    const isMeant = (row: Notification) => {
      if (id) return row.id === id;
      return body.flag('all') || (messageTypes.includes(row.type) && chatKey(row) === chatKey(thread));
    };
    const readAt = env.stamp();
    for (const row of unread(call).filter(isMeant)) env.data.notifications.put({ ...row, readAt });
    return { ok: true, unreadCount: unread(call).length };
  });

  // This server sends no pushes: the app only needs to hear that its device was registered or removed.
  api.post('/api/push-devices', () => ({ ok: true }));
  api.delete('/api/push-devices', () => ({ ok: true }));
}

const own = ({ env, user }: Call) => env.data.notifications.by('user', user.id);
const newest = (call: Call, limit: number) => own(call).reverse().slice(0, limit);
const unread = (call: Call) => own(call).filter((row) => row.readAt === null);

/** Counts unread messages by thread, for the threads that the caller finds among the conversations. */
export function unreadCounts(call: Call): Record<string, number> {
  const counts: Record<string, number> = {};
  for (const row of unread(call)) {
    if (messageTypes.includes(row.type)) counts[chatKey(row)] = (counts[chatKey(row)] ?? 0) + 1;
  }
  return Object.fromEntries(Object.entries(counts).filter(([key]) => isConversation(call, key)));
}
