import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect } from 'vitest';
import type { MessageSeed } from '../server/seed/types.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { settle } from './harness/settle.ts';

const [ada, bo] = ['ada@example.org', 'bo@example.org'];
const people = [
  { email: ada, fullName: 'Ada' },
  { email: bo, fullName: 'Bo' },
];
const at = (minute: number) => new Date(Date.UTC(2026, 0, 1) + minute * 60_000).toISOString();

const house = (messages: MessageSeed[] = []) => ({
  people,
  projects: [
    {
      name: 'House',
      owner: ada,
      shares: { [bo]: ['view' as const, 'edit' as const] },
      tasks: [{ title: 'Paint', messages }],
    },
  ],
});

const chatRoute = (server: SceneServer) => `/chat/${server.ids.tasks.Paint}?title=Paint`;

async function say(phone: Phone, text: string) {
  await phone.type('Write a message', text);
  await phone.tap('Send');
}

scene('What is written at a task shows at once', { as: ada, seed: house() }, async ({ phone, server }) => {
  await phone.go(`/tasks/${server.ids.projects.House}`);
  await phone.tap('Open task menu');
  await phone.tap('Chat');
  await phone.sees(/^No messages yet/);
  await server.control.trouble({ path: '/api/comments', method: 'POST', delay: 2000 });
  await say(phone, 'Hello');
  await phone.page.keyboard.type('And');
  await phone.page.getByLabel('Sending').waitFor();
  await phone.page.getByLabel('Sending').waitFor({ state: 'detached' });
  await phone.sees('Hello');
  expect(await phone.page.getByLabel('Write a message').inputValue()).toBe('And');
});

scene(
  'A message reaches whoever looks at its chat, and marks the list of who does not',
  { as: bo, seed: house() },
  async ({ phone, server }) => {
    const web = await server.signIn(ada);
    const write = (text: string) =>
      web.post('/api/comments', { resourceType: 'task', resourceId: server.ids.tasks.Paint, text });
    await phone.go(chatRoute(server));
    await phone.sees(/^No messages yet/);
    await write('Hello');
    await phone.sees('Hello');
    await phone.go('/messages');
    await phone.sees('Ada: Hello');
    await write('Are you there?');
    const row = phone.page.getByLabel('Open Paint conversation');
    const weight = () => row.getByText('Paint').evaluate((title) => getComputedStyle(title).fontFamily);
    await expect.poll(weight).toContain('Bold');
    await phone.sees('Ada: Are you there?');
    await row.tap();
    await phone.sees('Are you there?');
    await server.control.trouble({ path: '/api/comments', method: 'POST', delay: 2000 });
    await say(phone, 'Here I am');
    await phone.tap('Go back');
    await expect.poll(weight).not.toContain('Bold');
    await phone.sees('Bo: Here I am');
  },
);

scene(
  'The last conversation isn’t hidden by the bottom bar',
  { as: 'owner@example.com', route: '/messages' },
  async ({ phone }) => {
    await phone.tap('Also show conversation areas without messages');
    await phone.tap('Open For the next festival conversation');
    await phone.page.waitForURL('**/chat/**');
  },
);

scene(
  'A message that failed after its chat was left is told of, and waits there',
  { as: ada, seed: house() },
  async ({ phone, server }) => {
    await phone.go(chatRoute(server));
    await server.control.trouble({
      path: '/api/comments',
      method: 'POST',
      status: 500,
      delay: 1500,
      times: 1,
    });
    await say(phone, 'Blue or green?');
    await phone.tap('Go back');
    await phone.tap('Message could not be sent');
    await phone.sees('Blue or green?');
    await phone.restart({ route: chatRoute(server) });
    await phone.sees('Blue or green?');
    await phone.tap('Try again');
    await phone.page.getByLabel('Try again').waitFor({ state: 'detached' });
    const web = await server.signIn(bo);
    const said = async () =>
      (await web.get(`/api/comments?resourceType=task&resourceId=${server.ids.tasks.Paint}`)).body.length;
    await expect.poll(said).toBe(1);
  },
);

scene(
  'An edit that fails stays in its field, and the half-written message waits for its end',
  { as: ada, seed: house([{ from: ada, text: 'Blue', at: at(0) }]) },
  async ({ phone, server }) => {
    await phone.go(chatRoute(server));
    await phone.type('Write a message', 'What about');
    await phone.tap('Blue');
    await phone.tap('Edit');
    await server.control.trouble({ path: '/api/comments', method: 'PATCH', status: 503 });
    await phone.type('Write a message', 'Green');
    await phone.tap('Save changes');
    await phone.sees('Message could not be updated');
    await phone.tap('Tamam');
    const field = phone.page.getByLabel('Write a message');
    expect(await field.inputValue()).toBe('Green');
    await phone.tap('Cancel editing');
    expect(await field.inputValue()).toBe('What about');
    await phone.tap('Search messages');
    await phone.type('Search messages', 'BLÜE');
    await phone.sees('1 result');
    await phone.tap('Close');
    expect(await field.inputValue()).toBe('What about');
  },
);

scene(
  'The first message can be answered with every emoji',
  { as: ada, seed: house([{ from: bo, text: 'Blue', at: at(0) }]) },
  async ({ phone, server }) => {
    await phone.go(chatRoute(server));
    await phone.tap('Blue');
    const more = phone.page.getByLabel('Show more emojis');
    await more.waitFor();
    await phone.page.keyboard.press('Escape');
    await more.waitFor({ state: 'detached' });
    await phone.tap('Blue');
    await phone.tap('Show more emojis');
    await phone.tap(/👍$/u);
    await phone.sees('👍 1');
  },
);

const thousand = Array.from({ length: 1000 }, (_, index) => ({
  from: index % 3 ? bo : ada,
  text: index === 500 ? 'İSTANBUL' : `Message ${index}\n${'and more '.repeat(index % 17)}`,
  at: at(index * 20),
}));

scene(
  'Older messages can be read and found in a long thread',
  { as: ada, seed: house(thousand) },
  async ({ phone, server }) => {
    await phone.go(chatRoute(server));
    await phone.sees(/^Message 999/);
    await settle(phone.page);
    const placeOf = async (text: string | RegExp) =>
      (await phone.page.getByText(text).first().boundingBox())?.y ?? null;
    await phone.swipe(/^Message 99\d/, { y: 350 });
    await phone.swipe(/^Message 98\d/, { y: 350 });
    await settle(phone.page);
    const before = await placeOf(/^Message 980/);
    expect(before).not.toBeNull();
    const web = await server.signIn(bo);
    const news = { resourceType: 'task', resourceId: server.ids.tasks.Paint, text: 'News' };
    await web.post('/api/comments', news);
    await phone.page.getByText('News').waitFor({ state: 'attached' });
    await settle(phone.page);
    expect(Math.abs((await placeOf(/^Message 980/))! - before!)).toBeLessThan(3);

    await phone.tap('Search messages');
    await phone.type('Search messages', 'istanbul');
    await phone.sees('1 result');
    await phone.tap('İSTANBUL');
    await phone.sees(/^Message 501/);
    const { height } = phone.page.viewportSize()!;
    const isInTheMiddle = async () => {
      const place = (await placeOf('İSTANBUL')) ?? 0;
      return place > height * 0.3 && place < height * 0.5;
    };
    await expect.poll(isInTheMiddle).toBe(true);
  },
);

scene(
  'A shut project keeps what is said there to itself',
  { as: ada, seed: house([{ from: bo, text: 'The key is under the mat', at: at(0) }]) },
  async ({ phone, server }) => {
    const web = await server.signIn(ada);
    await web.put('/api/me/project-lock/pin', { pin: '1234' });
    await web.put(`/api/me/project-lock/projects/${server.ids.projects.House}`, { locked: true });
    await web.post('/api/tasks', { projectId: server.ids.projects.House, title: 'Safe' });
    await phone.go('/messages');
    await phone.sees('Message');
    await phone.missesText(/under the mat/);
    await phone.tap('Also show conversation areas without messages');
    await phone.missesText(/under the mat|Safe/);
    await phone.tap('Open Paint conversation');
    await phone.sees('Enter your PIN to open');
    await phone.missesText(/under the mat/);
    for (const digit of '1234') {
      await phone.tap(phone.page.getByRole('button', { name: digit, exact: true }).last());
    }
    await phone.sees('The key is under the mat');
  },
);

async function attachReport(phone: Phone, size: number) {
  const folder = mkdtempSync(join(tmpdir(), 'chat-'));
  await phone.tap('Add attachment');
  const chooser = phone.page.waitForEvent('filechooser');
  await phone.tap('Attach document');
  const file = join(folder, 'Report.pdf');
  writeFileSync(file, Buffer.alloc(size, 'a'));
  await (await chooser).setFiles(file);
  return () => rmSync(folder, { recursive: true });
}

scene('A document of just ten megabytes is sent', { as: ada, seed: house() }, async ({ phone, server }) => {
  await phone.go(chatRoute(server));
  await phone.sees(/^No messages yet/);
  for (const [size, refusal] of [
    [10_485_761, 'The file can be up to 10 MB.'],
    [0, 'The file could not be read.'],
  ] as const) {
    const clear = await attachReport(phone, size);
    await phone.sees(refusal);
    await phone.tap('Tamam');
    clear();
  }
  const clear = await attachReport(phone, 10_485_760);
  await phone.sees('Report.pdf');
  await phone.sees('10240 KB');
  await phone.tap('Send');
  await phone.sees('10.0 MB');
  // It can be pressed once it is sent.
  await phone.page.getByRole('button', { name: /Report\.pdf/ }).waitFor();
  const download = phone.page.waitForEvent('download');
  await phone.tap('Report.pdf');
  expect((await download).suggestedFilename()).toBe('Report.pdf');
  await phone.sees('Report.pdf was downloaded to the selected folder');
  clear();
});

/** Runs in the page: the colour of a picture's first pixel. */
async function colourOf(address: string): Promise<number[]> {
  const picture = new Image();
  picture.src = address;
  await picture.decode();
  const pen = document.createElement('canvas').getContext('2d')!;
  pen.drawImage(picture, 0, 0);
  return [...pen.getImageData(0, 0, 1, 1).data];
}

scene(
  'A transparent picture is sent as JPEG on white, and a file that is no picture is refused alone',
  { as: ada, seed: house() },
  async ({ phone, server }) => {
    const transparent =
      'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAAC0lEQVR42mNgAAIAAAUAAen63NgAAAAASUVORK5CYII=';
    await phone.go(chatRoute(server));
    await phone.type('Write a message', 'Our new sign');
    await phone.tap('Add attachment');
    const chooser = phone.page.waitForEvent('filechooser');
    await phone.tap('Attach photo');
    await (await chooser).setFiles([
      { name: 'plan.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('%PDF-1.4') },
      { name: 'sign.png', mimeType: 'image/png', buffer: Buffer.from(transparent, 'base64') },
    ]);
    await phone.sees('The file could not be read.');
    await phone.tap('Tamam');
    await phone.tap('Send');
    await phone.sees('Our new sign');
    const web = await server.signIn(bo);
    const sent = async () => (await web.get(`/api/files?taskId=${server.ids.tasks.Paint}`)).body[0]?.data;
    // How each JPEG begins.
    await expect.poll(sent).toMatch(/^data:image\/jpeg;base64,\/9j\//);
    expect(await phone.page.evaluate(colourOf, await sent())).toEqual([255, 255, 255, 255]);
  },
);

scene(
  'A document written without a connection shows, and whoever leaves it behind is told, at a slow start too',
  { as: ada, seed: house() },
  async ({ phone, server }) => {
    await phone.go(chatRoute(server));
    await phone.sees(/^No messages yet/);
    const clear = await attachReport(phone, 2000);
    await phone.sees('Report.pdf');
    await phone.goOffline();
    await phone.tap('Send');
    await phone.page.getByLabel('Try again').waitFor();
    await phone.sees('Report.pdf');
    await phone.sees('2 KB');
    await phone.tap('Go back');
    await phone.tap('Message could not be sent');
    await phone.sees('Report.pdf');
    await phone.comeBack();
    await server.control.trouble({ path: '/api/me', method: 'GET', delay: 5000 });
    await phone.restart({ route: '/home' });
    await phone.tap('Message could not be sent');
    await phone.sees('Report.pdf');
    clear();
  },
);

scene(
  'Without a connection a full thread does not read as empty, and one that was open before can be read',
  { as: ada, seed: house([{ from: bo, text: 'Hello', at: at(0), unreadBy: [ada] }]) },
  async ({ phone, server }) => {
    await phone.go('/messages');
    await phone.sees('Bo: Hello');
    await phone.goOffline();
    await phone.tap('Open Paint conversation');
    await phone.sees(/internet/i);
    await phone.missesText(/^No messages yet/);
    await phone.comeBack();
    await phone.tap('Try again');
    await phone.sees('Hello');
    const web = await server.signIn(ada);
    const unread = async () => (await web.get('/api/me/conversations')).body.unreadKeys;
    await expect.poll(unread).toEqual([]);
    // It arrives only after the chat was left.
    await server.control.trouble({ path: '/api/comments', method: 'POST', delay: 2000 });
    const answer = phone.page.waitForResponse(/comments$/);
    await say(phone, 'Coming');
    await phone.tap('Go back');
    await (await answer).finished();
    await phone.goOffline();
    await phone.tap('Open Paint conversation');
    for (const text of ['Hello', 'Coming']) await phone.page.getByText(text, { exact: true }).waitFor();
  },
);
