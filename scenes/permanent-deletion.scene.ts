/*
 * Deletes trashed and archived things for good from the phone while a second session changes or
 * inspects them on the server. The phone's list is loaded first and grows out of date on purpose,
 * so the server's answers decide whether a deletion went too far. Locked projects also need the
 * PIN, typed by `typePin`.
 */
import { expect } from 'vitest';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';

const as = 'ada@example.org';
const seed = {
  people: [{ email: as }],
  projects: [
    { name: 'Diary', owner: as, isTrashed: true, notes: [{ title: 'Secret' }] },
    { name: 'Wanted', owner: as, isTrashed: true },
    { name: 'House', owner: as, tasks: [{ title: 'Roof', isArchived: true }] },
  ],
};

async function typePin(phone: Phone, pin: string) {
  // Names are matched exactly so that a digit does not hit a longer label containing it, and the
  // last match is taken if there are several.
  for (const digit of pin)
    await phone.tap(phone.page.getByRole('button', { name: digit, exact: true }).last());
}

scene('What another device has taken back is not deleted', { as, seed }, async ({ phone, server }) => {
  const web = await server.signIn(as);
  const { projects, tasks } = server.ids;
  await phone.go('/trash');
  await phone.sees('Diary');
  // The open page was loaded before this, so emptying the trash works from a list in which this
  // project is still trashed. It must survive with 200 while 'Diary' gives 404.
  await web.patch('/api/projects', { id: projects.Wanted, action: 'restore' });
  await phone.tap('Tümünü sil');
  await phone.tap('Tümünü Sil');
  await phone.missesText('Diary');
  expect((await web.get(`/api/projects/${projects.Diary}`)).status).toBe(404);
  expect((await web.get(`/api/projects/${projects.Wanted}`)).status).toBe(200);

  await phone.go('/archive');
  await phone.sees('Roof');
  await web.patch('/api/tasks', { id: tasks.Roof, action: 'unarchive' });
  await phone.tap('Roof');
  await phone.tap('Delete permanently');
  await phone.tap('Delete Permanently');
  await phone.missesText('Roof');
  // The card leaves the archive, but the task itself must still exist, since it was taken back
  // before the deletion was confirmed.
  expect((await web.get(`/api/tasks/${tasks.Roof}`)).status).toBe(200);
});

scene('A shut project goes for good only with the PIN', { as, seed }, async ({ phone, server }) => {
  const web = await server.signIn(as);
  const diary = server.ids.projects.Diary;
  await web.put('/api/me/project-lock/pin', { pin: '1234' });
  await web.put(`/api/me/project-lock/projects/${diary}`, { locked: true });
  await phone.go('/trash');
  await phone.sees('Diary');
  const emptyTrash = async () => {
    await phone.tap('Tümünü sil');
    await phone.tap('Tümünü Sil');
    await phone.sees('Enter your current PIN');
  };
  await emptyTrash();
  await phone.tap('Cancel');
  await phone.missesText('Enter your current PIN');
  // Cancelling at the PIN must come before any bulk request is sent, not merely hide its result.
  expect(await server.log()).not.toContain('/api/resources/bulk');
  await emptyTrash();
  await typePin(phone, '1234');
  await phone.missesText('Diary');
});
