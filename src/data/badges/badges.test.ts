import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { device } from '@/platform/device.node';
import type { Notification } from '../api';
import type { Reminder } from '../api/reminders';

const DAY = 24 * 60 * 60 * 1000;

let app: typeof import('.') & typeof import('../session');
beforeEach(async () => {
  device.erase();
  vi.resetModules();
  app = { ...(await import('.')), ...(await import('../session')) };
});
afterEach(() => void vi.useRealTimers());

describe('invitations', () => {
  /** Answers requests by the end of their path. All others fail. */
  const serve = (answers: Record<string, unknown>) => {
    device.fetch = async (url) => {
      const path = Object.keys(answers).find((end) => url.endsWith(end));
      if (!path) return new Response('{}', { status: 500 });
      return Response.json(answers[path]);
    };
  };
  const lists = {
    '/api/me/resource-invitations': {
      data: { received: [{ id: 'i1' }, {}, {}, { id: 'i2', status: 'accepted' }] },
    },
    '/api/me/workspace-invitations': [{ invitationId: 'i1', status: 'pending' }, { _id: 'i3' }],
  };

  it('counts each pending one once, and keeps the friend requests when they fail', async () => {
    await app.saveAuth('token', { _id: 'u1' }, 'refresh');
    serve({ ...lists, '/api/friends/requests': { data: [{ id: 'f1', status: 'pending' }] } });
    await Promise.all([app.refreshInvitationBadge(), app.refreshInvitationBadge()]);
    expect(app.getInvitationBadge()).toEqual({ invitations: 4, friendRequests: 1, total: 5 });
    serve({ '/api/me/workspace-invitations': [] });
    await app.refreshInvitationBadge();
    expect(app.getInvitationBadge()).toEqual({ invitations: 0, friendRequests: 1, total: 1 });
  });

  it('drops an answer that comes after the user has signed out', async () => {
    await app.saveAuth('token', { _id: 'u1' }, 'refresh');
    serve(lists);
    const late = app.refreshInvitationBadge();
    app.resetInvitationBadge();
    await late;
    expect(app.getInvitationBadge().total).toBe(0);
  });
});

describe('notifications', () => {
  const reminder = (_id: string, absolute?: string) =>
    ({ _id, title: 'Water the plants', timing: { mode: 'absolute', absolute } }) as Reminder;

  it('lists a reminder once for each time, and counts with the server', async () => {
    await Promise.all([
      app.addLocalReminderNotification(reminder('r1', 'noon'), ''),
      app.addLocalReminderNotification(reminder('r1', 'noon'), ''),
      app.addLocalReminderNotification(reminder('r1', 'evening'), ''),
      app.addLocalReminderNotification(reminder('r2'), ''),
    ]);
    const ids = (await app.getLocalReminderNotifications()).map(({ _id }) => _id);
    expect(ids).toEqual(['local-reminder:r2:due', 'local-reminder:r1:evening', 'local-reminder:r1:noon']);
    app.setServerUnreadCount(12);
    await app.refreshLocalUnreadCount();
    expect([app.getNotificationBadge(), app.getReminderBadge()]).toEqual([15, 3]);
    const [told, read] = [{ type: 'reminder' }, { type: 'reminder', readAt: 'noon' }] as Notification[];
    app.setServerUnreadCount(12, [told!, read!, { type: 'task_assigned' } as Notification]);
    expect([app.getNotificationBadge(), app.getReminderBadge()]).toEqual([15, 4]);
    app.subtractServerUnread([told!]);
    expect([app.getNotificationBadge(), app.getReminderBadge()]).toEqual([14, 3]);
    app.setServerUnreadCount('none');
    expect(app.getNotificationBadge()).toBe(3);
  });

  it('keeps a reminder for the one who got it', async () => {
    await app.saveAuth('token', { _id: 'ada' });
    await app.addLocalReminderNotification(reminder('shared', 'noon'), '');
    await app.refreshLocalUnreadCount();
    await app.saveAuth('token', { _id: 'bo' });
    expect(await app.getLocalReminderNotifications()).toEqual([]);
    await app.refreshLocalUnreadCount();
    expect(app.getReminderBadge()).toBe(0);
    await app.addLocalReminderNotification(reminder('shared', 'noon'), '');
    await app.markAllLocalReminderNotificationsRead();
    await app.saveAuth('token', { _id: 'ada' });
    expect(await app.getLocalReminderNotifications()).toMatchObject([{ ownerId: 'ada', readAt: null }]);
  });

  it('forgets an entry a week after it was read, an unread one never', async () => {
    vi.useFakeTimers({ toFake: ['Date'] });
    await app.addLocalReminderNotification(reminder('read'), '');
    await app.addLocalReminderNotification(reminder('unread'), '');
    await app.markLocalReminderNotificationRead('local-reminder:read:due');
    vi.setSystemTime(Date.now() + 6 * DAY);
    expect(await app.getLocalReminderNotifications()).toHaveLength(2);
    vi.setSystemTime(Date.now() + 2 * DAY);
    expect((await app.getLocalReminderNotifications()).map(({ _id }) => _id)).toEqual([
      'local-reminder:unread:due',
    ]);
  });
});
