import { expect, test } from 'vitest';
import { startPhone } from '../testing/phone';

test('"done" doesn\'t approve what others have just sent back, and passes other changes of theirs', async () => {
  const ada = 'ada@example.org';
  const tasks = [{ title: 'Soup' }, { title: 'Tart' }];
  const phone = await startPhone({
    people: [{ email: ada }],
    projects: [{ name: 'Menu', owner: ada, requireTaskApproval: true, tasks }],
  });
  await phone.signIn(ada);
  const { updateSeenTask } = await import('./update-seen');
  const { ids } = phone.server;
  const web = await phone.server.signIn(ada);
  for (const id of Object.values(ids.tasks)) await web.post(`/api/tasks/${id}/review`, { action: 'submit' });
  const seen = await phone.app.api.getTasks(ids.projects.Menu!);
  const finish = (title: string) => {
    const task = seen.find((each) => each.title === title)!;
    return updateSeenTask(task._id, { status: 'done' }, task);
  };

  await web.post(`/api/tasks/${ids.tasks.Soup}/review`, { action: 'request_changes', note: 'Too salty' });
  await web.put('/api/tasks', { id: ids.tasks.Tart, title: 'Apple tart' });
  await expect(finish('Soup')).rejects.toMatchObject({ name: 'SentBack', message: 'Too salty' });
  expect(await phone.app.api.getTask(ids.tasks.Soup!)).toMatchObject({ reviewNote: 'Too salty' });
  expect(await finish('Tart')).toMatchObject({ status: 'done', title: 'Apple tart' });
});

test('"done" that was corrected before the answer stays corrected, though others have changed the task', async () => {
  const ada = 'ada@example.org';
  const phone = await startPhone({
    people: [{ email: ada }],
    projects: [{ name: 'Menu', owner: ada, tasks: [{ title: 'Soup' }] }],
  });
  await phone.signIn(ada);
  const { updateSeenTask } = await import('./update-seen');
  const id = phone.server.ids.tasks.Soup!;
  const seen = await phone.app.api.getTask(id);
  await (await phone.server.signIn(ada)).put('/api/tasks', { id, title: 'Broth' });
  const statuses = ['done', 'todo'] as const;
  await Promise.all(statuses.map((status) => updateSeenTask(id, { status }, seen)));
  expect(await phone.app.api.getTask(id)).toMatchObject({ status: 'todo', title: 'Broth' });
});
