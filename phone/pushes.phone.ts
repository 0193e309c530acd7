import { expect, test } from 'vitest';
import { firstStart } from './host/first-start.ts';

test('A push that opens the app leads to its task and counts as read, but no other does', async () => {
  const { phone, server } = await firstStart();
  const colleague = await server.signIn('member@example.com');
  const tasks = ['Order form for cakes', 'Find a lighter table'].map((title) => server.ids.tasks[title]);
  for (const id of tasks) await colleague.put('/api/tasks', { id, assignees: ['owner@example.com'] });
  const told = () =>
    [...server.app.env.data.notifications.all()].filter(({ type }) => type === 'task_assigned');

  const data = { type: 'task_assigned', resourceType: 'task', resourceId: tasks[0] };
  phone.alerts.tap('New task for you', data);
  await phone.leaveAndStartAnew();
  await phone.sees('Write the page about us');
  const unread = () => told().flatMap(({ readAt, resourceId }) => (readAt ? [] : [resourceId]));
  await expect.poll(unread).toEqual([tasks[1]]);
});
