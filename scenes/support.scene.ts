import { expect } from 'vitest';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import { password, type SceneServer } from './harness/server.ts';

const as = 'ada@example.org';
const seed = { people: [{ email: as, fullName: 'Ada', password }] };
const route = '/profile/support';
const attachments = '/api/support/tickets/*/attachments';

const picture = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

async function writeRequest(phone: Phone, source = 'File') {
  await phone.tap('New request');
  await phone.type('Subject', 'The bell rings twice');
  await phone.type('Description', 'Each reminder rings twice in the morning.');
  for (const name of ['first.png', 'second.png']) {
    const chooser = phone.page.waitForEvent('filechooser');
    await phone.tap(source);
    await (await chooser).setFiles({ name, mimeType: 'image/png', buffer: picture });
    await phone.sees(name);
  }
  await phone.tap('Data processing consent');
  await phone.tap('Send request');
}

/** The number of support requests on the server, and the names of the pictures uploaded to it. */
async function held(server: SceneServer) {
  const { body } = await (await server.signIn(as)).get('/api/support/tickets');
  const { requests } = await server.control.requests();
  const uploads = requests.filter(({ path }) => path.endsWith('/attachments'));
  const names = new Map(uploads.map(({ idempotencyKey, body }) => [idempotencyKey, JSON.parse(body).name]));
  return [body.length, ...names.values()];
}

scene(
  'A request written offline is sent once, though its answer gets lost',
  { as, route, seed },
  async ({ phone, server }) => {
    await phone.sees('You have no support requests yet.');
    await phone.goOffline();
    await writeRequest(phone);
    await phone.sees('Draft saved');
    await phone.tap('Tamam');
    await phone.sees('Drafts (1)');

    await phone.restart({ route });
    await phone.sees('Drafts ready to send');
    await server.control.trouble({ path: attachments, drop: 'after' });
    await phone.tap('Send');
    await phone.sees("Couldn't send");
    await server.control.calm();
    await phone.tap('Tamam');
    await phone.tap('Send');
    await phone.sees('Request sent');
    await phone.tap('Tamam');
    await phone.missesText('Drafts (1)');
    await phone.sees('TL-1001 · New');
    expect(await held(server)).toEqual([1, 'first.png', 'second.png']);
  },
);

scene(
  'A request is sent although the workspaces could not be read',
  { seed },
  async ({ server, ...stage }) => {
    await server.control.trouble({ path: '/api/workspaces', status: 500 });
    const phone = await stage.anotherPhone({ as, route });
    await phone.sees('You have no support requests yet.');
    await writeRequest(phone, 'Gallery');
    await phone.sees('Request sent');
    const { requests } = await server.control.requests();
    const sent = requests.filter(({ path }) => path.endsWith('/attachments')).map(({ body }) => body);
    // Photos leave as JPEG, without what the camera has written into them.
    expect(sent).toEqual(Array(2).fill(expect.stringContaining('"data:image/jpeg;base64,/9j/')));
  },
);

scene(
  'A request on its way is left alone by whoever comes back to the page',
  { as, route: '/profile', seed },
  async ({ phone, server }) => {
    await phone.tap('Support and feedback');
    await phone.tap('New request');
    await phone.type('Subject', 'Begun');
    await phone.tap('Profile');
    await phone.tap('Support and feedback');
    const subject = () => phone.page.getByLabel('Subject', { exact: true }).last().inputValue();
    expect(await subject()).toBe('Begun');
    await phone.wait(500);
    await phone.restart({ route });
    await phone.sees('New support request');
    expect(await subject()).toBe('Begun');
    await phone.restart({ route: '/profile' });
    await phone.tap('Support and feedback');
    await phone.tap('Close form');
    await server.control.trouble({ path: attachments, delay: 1500 });
    await writeRequest(phone);
    await phone.tap('Profile');
    await phone.tap('Support and feedback');
    await phone.sees('Drafts (1)');
    expect(await phone.page.getByText('Drafts ready to send').count()).toBe(0);
    expect(await phone.page.getByLabel('Delete, The bell rings twice').isDisabled()).toBe(true);
    await phone.sees('Request sent');
    await phone.tap('Tamam');
    await phone.missesText('Drafts (1)');
    expect(await held(server)).toEqual([1, 'first.png', 'second.png']);
  },
);

scene('An answered request is read, replied to and reopened', { as, route, seed }, async (stage) => {
  const { phone, server } = stage;
  const { supportRequests } = await server.control.plant({
    supportRequests: [{ owner: as, subject: 'A question', description: 'Where are my notes?' }],
  });
  const id = supportRequests['A question'] ?? '';
  await server.control.answerSupport({ id, reply: 'Below the tasks.', status: 'resolved' });
  await phone.go(`${route}/${id}`);
  await phone.sees('Below the tasks.');
  await phone.type('Add reply', 'They are not there.');
  await server.control.trouble({ path: `/api/support/tickets/${id}/messages`, drop: 'after' });
  await phone.tap('Send reply');
  await phone.sees("Couldn't send");
  await server.control.calm();
  await phone.tap('Tamam');
  await phone.tap('Send reply');
  await expect.poll(() => phone.page.getByText('They are not there.').count()).toBe(1);
  await phone.tap('Reopen request');
  await phone.missesText('Reopen request');
  const { body } = await (await server.signIn(as)).get(`/api/support/tickets/${id}`);
  expect([body.status, body.messages.length]).toEqual(['in_review', 2]);

  await phone.leaveApp();
  await server.control.answerSupport({ id, reply: 'Above them, then.' });
  await phone.returnToApp();
  await phone.sees('Above them, then.');
});
