import { expect, test } from 'vitest';
import { firstStart } from './host/first-start.ts';

const pushId = (number: number) =>
  `expo-notifications://foreign_notifications?tag=FCM-Notification%3A${number}&id=0`;

test('A push that opens the app leads to its task and counts as read, and what is read leaves the phone’s list', async () => {
  const { phone, server } = await firstStart();
  const colleague = await server.signIn('member@example.com');
  const tasks = ['Order form for cakes', 'Find a lighter table'].map((title) => server.ids.tasks[title]);
  for (const id of tasks) await colleague.put('/api/tasks', { id, assignees: ['owner@example.com'] });
  const told = () =>
    [...server.app.env.data.notifications.all()].filter(({ type }) => type === 'task_assigned');
  for (const [number, { title, body }] of told().entries())
    phone.alerts.shown.set(pushId(number), { title, body: body ?? '' });

  const data = { type: 'task_assigned', resourceType: 'task', resourceId: tasks[0] };
  phone.alerts.tap('New task for you', data);
  await phone.leaveAndStartAnew();
  await phone.sees('Write the page about us');
  const unread = () => told().flatMap(({ readAt, resourceId }) => (readAt ? [] : [resourceId]));
  await expect.poll(unread).toEqual([tasks[1]]);
  await expect.poll(() => [...phone.alerts.shown.keys()]).toEqual([pushId(1)]);
});
