/*
 * Selects tasks by a long press, then archives or deletes them and checks what the confirmation
 * says, what is sent and what stays in the list. The number in the selection bar and the texts of
 * the dialogs tell what is selected. Other sessions add, rename or delete tasks in between,
 * because the phone must not act on an outdated picture of a branch.
 */
import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import { openProject } from './steps/projects.ts';

const owner = 'owner@example.com';

// Without a `seed`, the scene uses the data that the harness provides by itself, hence the other
// names.
scene('A selected task takes its subtasks along', { as: owner }, async ({ phone, server }) => {
  await openProject(phone, server, 'Winter menu');
  await phone.tap('Choose the six recipes');
  await phone.sees('Taste evening with the team');
  await phone.hold('Choose the six recipes');
  await phone.tap('Taste evening with the team');
  await phone.tap('Archive selected tasks');
  await phone.sees(/^Move 2 tasks to the archive\?/);
  await phone.tap('Archive');
  await phone.sees('Tasks archived');
  await phone.missesText('Choose the six recipes');
  await phone.sees('Winter menu');

  const { requests } = await server.control.requests();
  const sent = requests.filter(({ path }) => path === '/api/resources/bulk').map(({ body }) => body);
  const id = server.ids.tasks['Choose the six recipes'];
  // The dialog counts two tasks, but a single operation for the parent is sent, as its subtask
  // goes along. `toEqual` on the whole list also rules out a second request.
  expect(sent.map((body) => JSON.parse(String(body)))).toEqual([
    { operations: [{ resourceType: 'task', id, action: 'archive' }] },
  ]);
});

/**
 * The note has no content, so an unfolded Paint shows "Empty note", which the scene below uses as
 * its sign.
 */
const tasks = [{ title: 'Paint', notes: [{ title: 'Colours' }] }, { title: 'Sweep' }, { title: 'Open' }];
const seed = { people: [{ email: owner }], projects: [{ name: 'Shop', owner, tasks }] };

scene('A long press selects what the finger came down on', { as: owner, seed }, async ({ phone, server }) => {
  await openProject(phone, server, 'Shop');
  await phone.tap('Paint');
  await phone.sees('Empty note');
  // The open note closes, and the next task moves up under the finger.
  await phone.hold('Sweep');
  // The long press has closed the note and so shifted the rows, yet the selection must hold one
  // task.
  await phone.missesText('Empty note');
  await phone.tap('Archive selected tasks');
  await phone.sees(/^Move 1 tasks to the archive\?/);
});

scene(
  'Deleted tasks go although the project is not read again',
  { as: owner, seed },
  async ({ phone, server }) => {
    await openProject(phone, server, 'Shop');
    await phone.hold('Paint');
    await phone.tap('Sweep');
    // The anchors make the pattern fit the counter alone and not a longer text with a 2 in it.
    await phone.sees(/^2$/);
    // A tap on its check mark deselects a task.
    const row = phone.page.locator('[data-row]', { hasText: 'Sweep' });
    // The position is counted from the row's top left corner. Its x depends on the width of the
    // simulated screen.
    await row.tap({ position: { x: 362, y: 24 } });
    await phone.sees(/^1$/);

    // With reads of the project failing, Paint can only disappear because the app removes it by
    // itself.
    await server.control.trouble({ method: 'GET', path: '/api/projects/*', status: 500 });
    await phone.tap('Delete selected tasks');
    await phone.sees(/1 linked note\(s\) and 0 checklist/);
    await phone.tap('Delete');
    await phone.missesText('Paint');
    await phone.sees('Sweep');
  },
);

scene('A deletion asks again about tasks that were added below', { as: owner, seed }, async (stage) => {
  const { phone, server } = stage;
  const { projects, tasks: ids } = server.ids;
  const web = await server.signIn(owner);
  // Adds a subtask from another session while a dialog is open, so the dialog's list is out of
  // date when "Delete" is tapped.
  const add = (title: string, parent: string) =>
    web.post('/api/tasks', { projectId: projects.Shop, parentId: ids[parent], title });
  await openProject(phone, server, 'Shop');
  await phone.swipe('Paint', { x: -200 });
  await phone.tap('Delete');
  await phone.sees(/^Delete “Paint”/);
  await add('Door', 'Paint');
  // This tap must not delete yet: the dialog has to come back and name Door, which it didn't
  // mention before.
  await phone.tap('Delete');
  await phone.sees(/Door/);
  await phone.tap('Cancel');

  await phone.hold('Sweep');
  await phone.tap('Delete selected tasks');
  await add('Yard', 'Sweep');
  await phone.tap('Delete');
  await phone.sees(/Yard/);
  // The second confirmation covers the added task and goes through. Paint stays, since its
  // deletion was cancelled.
  await phone.tap('Delete');
  await phone.missesText('Sweep');
  await phone.sees('Paint');
});

scene("What colleagues do shows in a task's activity and in the selection", { as: owner }, async (stage) => {
  const { phone, server } = stage;
  const { projects, tasks: ids } = server.ids;
  const web = await server.signIn('member@example.com');
  await web.put('/api/tasks', { id: ids['Pear and almond tart'], title: 'Pear tart' });
  await phone.go(`/tasks/${projects['Winter menu']}`);
  await phone.tap(phone.page.getByRole('button', { name: 'Open task menu' }).first());
  await phone.tap('Activity');
  await phone.sees('Pear tart');
  await phone.tap('Close activity');

  await phone.hold('Work out the prices');
  await phone.tap('Draw the new menu board');
  await phone.sees(/^2$/);
  // A selected task is deleted elsewhere. On return to the app, the selection has to drop it and
  // count 1 instead of 2.
  await (await server.signIn(owner)).delete('/api/tasks', { id: ids['Work out the prices'] });
  await phone.leaveApp();
  await phone.returnToApp();
  await phone.sees(/^1$/);
});
