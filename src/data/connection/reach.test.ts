import { expect, test } from 'vitest';
import { device } from '@/platform/device.node';
import { startPhone } from '../testing/phone';

const ADA = 'ada@example.org';

test('where the server answers, the app works though the phone says that it has no internet', async () => {
  const phone = await startPhone({ people: [{ email: ADA }], notes: [{ title: 'List', owner: ADA }] });
  device.setNetwork({ connected: true, reachable: false });
  await phone.signIn(ADA);
  const id = phone.server.ids.notes.List!;
  expect(await phone.app.refreshAppData()).toMatchObject({ notes: [{ title: 'List' }] });
  await phone.app.api.updateNote(id, { title: 'New' });
  expect((await phone.changes()).map(({ call }) => call)).toEqual(['PUT /api/notes']);

  const { fetch } = device;
  const changeNetwork = () => {
    device.setNetwork({ connected: true, reachable: true });
    device.setNetwork({ connected: true, reachable: false });
  };
  device.fetch = () => Promise.reject(new TypeError('Network request failed'));
  changeNetwork();
  await phone.app.api.updateNote(id, { title: 'Newer' });
  expect(await phone.queue()).toHaveLength(1);

  device.fetch = fetch;
  changeNetwork();
  await expect.poll(phone.queue).toHaveLength(0);
});
