import { expect, test } from 'vitest';
import { device } from '@/platform/device.node';
import { startPhone } from './testing/phone';

const ADA = 'ada@example.org';

test('deleting for good removes what lies in the trash, and nothing that another device still uses', async () => {
  const phone = await startPhone({
    people: [{ email: ADA }],
    notes: [
      { title: 'Old', owner: ADA },
      { title: 'Edited', owner: ADA },
      { title: 'Restored', owner: ADA, isTrashed: true },
    ],
  });
  await phone.signIn(ADA);
  const { notes } = (await phone.app.refreshAppData({ force: true }))!;
  const { RESOURCE_CALLS } = await import('./resource-calls');
  const { Old, Edited, Restored } = phone.server.ids.notes;
  const tablet = await phone.server.signIn(ADA);
  phone.goOffline();
  await RESOURCE_CALLS.note.trash(Old!);
  await RESOURCE_CALLS.note.trash(Edited!);
  const { _id: made } = await phone.app.api.createNote({ title: 'Made' }, String(notes[0]!.workspaceId));
  await RESOURCE_CALLS.note.trash(made);
  await tablet.put('/api/notes', { id: Edited, title: 'Edited again' });
  await tablet.patch('/api/notes', { id: Restored, action: 'restore' });
  // The queue hasn't been sent yet.
  device.setNetwork({ connected: true, reachable: true });
  for (const id of [Old, Edited, Restored, made]) await RESOURCE_CALLS.note.deleteForever(id!);
  const titles = async (scope: string) =>
    (await tablet.get(`/api/notes?scope=${scope}`)).body.map(({ title }: { title: string }) => title);
  expect([await titles(''), await titles('trash')]).toEqual([['Restored', 'Edited again'], []]);
});
