import { expect, test } from 'vitest';
import { firstStart } from './host/first-start.ts';

// While a note is begun, the list around its field takes each press to put the keyboard away. No browser does that.
test('Photos come into a note that is only begun, and from there into the gallery', async () => {
  const { phone, shows, project } = await firstStart();
  phone.openLink(project);
  await shows('Renew the permit');
  await phone.tap('Add');
  await phone.tap('Note');
  await expect.poll(phone.hasKeyboard).toBe(true);
  phone.album.visits.push(['Stall 4000x3000', 'Sign 3000x4000']);
  await phone.tapFirst('Add a photo to note');
  await shows('Remove photo');
  await phone.tapFirst('Photo');
  await phone.tap('Save to gallery');
  await expect.poll(() => phone.album.saved).toEqual(['Stall 1280x960']);
});

test('A new item stays, though the phone ends the app while a photo is chosen for it', async () => {
  const { phone, server, shows } = await firstStart();
  const openRow = async () => {
    phone.openLink(`/tasks/${server.ids.projects['Winter menu']}`);
    await shows('Test bakes');
    await phone.tapFirst('Add a subtask');
    await phone.tap('Add checklist item');
  };
  await openRow();
  await phone.type('Add a new item', 'Eggs');
  phone.album.visits.push(['Eggs 4000x3000']);
  await phone.tap('Add photo to new item');
  await phone.sees('Crop photo');
  await phone.leaveAndStartAnew();
  await openRow();
  await phone.tap('Add item');
  await phone.sees('Eggs');
});
