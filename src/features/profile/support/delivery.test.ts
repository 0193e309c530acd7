import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Phone, startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';

const ADA = 'ada@example.org';
const BO = 'bo@example.org';
const TICKETS = '/api/support/tickets';

let phone: Phone;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  phone = await startPhone({ people: [{ email: ADA }, { email: BO }] });
  await phone.signIn(ADA);
  await phone.changes();
});
afterEach(() => vi.restoreAllMocks());

async function openDesk() {
  const { writeCacheFile } = await import('@/platform/files/cache-files');
  const store = await import('./draft-store');
  const { sendDrafts } = await import('./delivery');
  const drafts = () => store.listSupportDrafts(ADA);
  return {
    ...store,
    drafts,
    async write(subject: string, ...names: string[]) {
      const attachments = [];
      for (const name of names) {
        const uri = await writeCacheFile(name, btoa(name));
        attachments.push(await store.stageSupportAttachment({ uri, name, type: 'IMAGE/PNG' }));
      }
      const fields = { subject, description: 'Long enough to be read.', workspaceId: null, attachments };
      return store.saveSupportDraft(ADA, { ...fields, includeDeviceInfo: false, deviceInfo: null });
    },
    sendAll: async () => sendDrafts(ADA, await drafts()),
  };
}

const uploads = async () => (await phone.changes()).filter(({ call }) => call.endsWith('/attachments'));
const tickets = async () =>
  (await (await phone.server.signIn(ADA)).get(TICKETS)).body as { subject: string }[];

test('A draft goes on where it was cut off, after a restart too', async () => {
  const before = await openDesk();
  await before.write('Bell', 'a (1).png', 'b.png');
  const { id } = await phone.server.control.trouble({ path: `${TICKETS}/*/attachments`, drop: 'after' });
  expect(await before.sendAll()).toBeInstanceOf(Error);
  await phone.server.control.calm(id);
  await phone.restart();

  const after = await openDesk();
  expect(await after.drafts()).toMatchObject([
    {
      serverTicketId: expect.any(String),
      attachments: [{ name: 'a__1_.png', type: 'image/png', size: 9 }, {}],
    },
  ]);
  expect(await after.sendAll()).toBeUndefined();
  const keys = (await uploads()).map(({ key }) => key);
  expect([keys.length, new Set(keys).size]).toEqual([3, 2]);
  expect(await tickets()).toHaveLength(1);
  expect([await after.drafts(), device.keptFiles.size]).toEqual([[], 0]);
});

test('A refused draft holds back no other; without a connection nothing more is tried', async () => {
  const desk = await openDesk();
  for (const subject of ['First', 'Second', 'Third']) await desk.write(subject);
  await phone.server.control.trouble({
    path: TICKETS,
    method: 'POST',
    status: 422,
    message: 'No.',
    times: 1,
  });
  expect(await desk.sendAll()).toMatchObject({ message: 'No.' });
  expect((await tickets()).map(({ subject }) => subject)).toEqual(['First', 'Second']);
  expect(await desk.drafts()).toMatchObject([{ subject: 'Third' }]);

  await desk.write('Fourth');
  await phone.changes();
  await phone.server.control.trouble({ path: TICKETS, method: 'POST', drop: 'before' });
  await desk.sendAll();
  expect(await phone.changes()).toHaveLength(1);
  expect(await desk.drafts()).toHaveLength(2);
});

test('Nothing of one person is sent in the name of the next', async () => {
  const desk = await openDesk();
  for (const subject of ['First', 'Second']) await desk.write(subject);
  await phone.server.control.trouble({ path: TICKETS, method: 'POST', delay: 50 });
  const sending = desk.sendAll();
  await phone.signIn(BO);
  expect(await sending).toMatchObject({ name: 'SessionEnded' });
  expect((await (await phone.server.signIn(BO)).get(TICKETS)).body).toEqual([]);
});

test('Files have up to 10 MiB, and must still be there', async () => {
  const desk = await openDesk();
  const { cacheFiles } = await import('@/platform/files/cache-files.node');
  const stage = (size: number) => {
    cacheFiles.set('file:///cache/large.pdf', Buffer.alloc(size));
    return desk.stageSupportAttachment({ uri: 'file:///cache/large.pdf' });
  };
  expect(await stage(10_485_760)).toMatchObject({ name: 'large.pdf', type: 'application/octet-stream' });
  await expect(stage(10_485_761)).rejects.toThrow('SUPPORT_FILE_TOO_LARGE');
  await expect(desk.stageSupportAttachment({ uri: 'file:///gone' })).rejects.toThrow('no longer available');
});
