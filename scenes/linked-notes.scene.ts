import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { openProject } from './steps/projects.ts';

const owner = 'owner@example.com';

/** Taps the empty space below the tasks. */
const leaveField = (phone: Phone) => phone.page.touchscreen.tap(120, 700);

scene('A note that could not be saved keeps its text', { as: owner }, async ({ phone, server }) => {
  await openProject(phone, server, 'New oven');
  await phone.sees('Before the delivery');
  await phone.tap('Add');
  await phone.tap('Note');
  const trouble = await server.control.trouble({ path: '/api/notes', status: 500 });
  // For about a second after it has opened, a field ignores that it loses the focus (`useDraftFocus`).
  await phone.wait(1300);
  await phone.type('Add a note', 'Ask about <the door>\n\n');
  await leaveField(phone);
  await phone.sees('Action could not be completed');
  await server.control.calm(trouble.id);
  await phone.tap('Tamam');

  await phone.tap('Add a note');
  await leaveField(phone);
  await phone.sees('New oven Note');
  const { body } = await (await server.signIn(owner)).get('/api/notes?access=all');
  const notes = body as unknown as { title: string; richContent: string }[];
  expect(notes.find(({ title }) => title === 'New oven Note')?.richContent).toBe(
    '<p>Ask about &lt;the door&gt;</p>',
  );
});

scene('A name that the server refuses goes back', { as: owner }, async ({ phone, server }) => {
  await openProject(phone, server, 'Winter menu');
  await phone.sees('The idea in three lines');
  await server.control.trouble({ path: '/api/notes', method: 'PUT', status: 500, delay: 600 });
  await phone.tapTwice('The idea in three lines');
  const field = phone.page.locator('input:focus');
  await field.fill('Two lines');
  await field.press('Enter');
  await phone.sees('Two lines');
  await phone.sees('Note could not be saved automatically');
  await phone.sees('The idea in three lines');
});

scene('A note is saved whichever way its field is left', { as: owner }, async ({ phone, server }) => {
  await phone.go('/projects');
  for (const project of ['New oven', 'Website']) {
    await phone.tap(project);
    await phone.tap('Add');
    await phone.tap('Note');
    await phone.page.locator('textarea:focus').fill('Ask about the door');
    // Leaves the field so early that it still ignores this: once by a tap, once with the whole project.
    await phone.wait(500);
    if (project === 'New oven') {
      await leaveField(phone);
      await phone.sees('New oven Note');
    }
    await phone.goBack();
  }
  const titles = async () => {
    const { requests } = await server.control.requests();
    const creations = requests.filter(({ method, path }) => method === 'POST' && path === '/api/notes');
    return creations.map(({ body }) => JSON.parse(body).title);
  };
  await expect.poll(titles).toEqual(['New oven Note', 'Website Note']);
});

const seed = {
  people: [{ email: owner }],
  projects: [
    { name: 'Shop', owner, tasks: [{ title: 'Paint' }] },
    { name: 'Diary', owner, notes: [{ title: 'Secret' }] },
  ],
  notes: [{ title: 'Colours', owner }],
};

/** Writes a note and leaves it, trying again while the new field takes the focus back. */
async function writeNote(phone: Phone, button: 'Add' | 'Add a subtask', text: string) {
  await phone.tap(button);
  await phone.tap('Note');
  await phone.page.locator('textarea:focus').fill(text);
  const fields = phone.page.locator('textarea:not([readonly])');
  await expect.poll(() => leaveField(phone).then(() => fields.count())).toBe(0);
}

async function storedNotes(server: SceneServer) {
  const { body } = await (await server.signIn(owner)).get('/api/notes?access=all');
  const notes = body as unknown as { title: string; richContent: string }[];
  return Object.fromEntries(notes.map(({ title, richContent }) => [title, richContent]));
}

scene('A second note never costs the text of the first', { as: owner, seed }, async ({ phone, server }) => {
  await openProject(phone, server, 'Shop');
  const trouble = await server.control.trouble({ path: '/api/notes', status: 500 });
  let release = () => {};
  const held = new Promise<void>((resolve) => {
    release = resolve;
  });
  await phone.page.route('**/api/notes', (route) => held.then(() => route.continue()));
  await writeNote(phone, 'Add a subtask', 'Green');
  // The field is read-only while the note is in flight: what is typed then would not be in it.
  await phone.page.locator('textarea[readonly]').waitFor();
  release();
  await phone.tap('Tamam');

  await phone.tap('Add');
  await phone.tap('Note');
  await phone.tap('Tamam');
  expect(await phone.page.locator('textarea').inputValue()).toBe('Green');

  await server.control.calm(trouble.id);
  await writeNote(phone, 'Add', 'Open at six');
  await phone.sees('Shop Note');
  expect(await storedNotes(server)).toMatchObject({
    'Paint Note': '<p>Green</p>',
    'Shop Note': '<p>Open at six</p>',
  });
});

scene('A note whose place is taken stays in the trash, and says why', { as: owner, seed }, async (stage) => {
  const { phone, server } = stage;
  const web = await server.signIn(owner);
  const projectId = server.ids.projects.Shop;
  const { body } = await web.post('/api/notes', { title: 'First', projectId });
  await web.delete('/api/notes', { id: body._id });
  await web.post('/api/notes', { title: 'Second', projectId });
  await phone.go('/notes');
  await phone.tap('Show notes in trash');
  await phone.tap('Kart seçenekleri');
  await phone.tap('Restore note');
  await phone.tap('Restore');
  await phone.sees('This task or project section already has an active note.');
});

scene('A note made offline stays when the connection returns', { as: owner, seed }, async (stage) => {
  const { phone, server } = stage;
  await openProject(phone, server, 'Shop');
  await phone.sees('Paint');
  await phone.goOffline();
  await writeNote(phone, 'Add', 'Open at six');
  await phone.sees('Shop Note');
  await (await server.signIn(owner)).post('/api/tasks', {
    projectId: server.ids.projects.Shop,
    title: 'Sweep',
  });

  // The project is read before the note arrives, and its tasks after that.
  await server.control.trouble({ path: '/api/notes', method: 'POST', delay: 300 });
  await server.control.trouble({ path: '/api/tasks', method: 'GET', delay: 1500 });
  await phone.comeBack();
  await phone.sees('Sweep');
  expect(await phone.page.getByText('Shop Note').count()).toBe(1);
});

scene('Linking offers nothing out of a locked project', { as: owner, seed }, async ({ phone, server }) => {
  const web = await server.signIn(owner);
  await web.put('/api/me/project-lock/pin', { pin: '1234' });
  await web.put(`/api/me/project-lock/projects/${server.ids.projects.Diary}`, { locked: true });
  await openProject(phone, server, 'Shop');
  await phone.tap('Add a subtask');
  await phone.tap('Link');
  await phone.sees('Colours');
  await phone.missesText('Secret');
  await phone.tap('Colours');
  await phone.sees('Linked to task');
  await phone.missesText('Link existing content');
  expect(await server.log()).toContain(`"targetTaskId":"${server.ids.tasks.Paint}"`);
});

const week: Seed = {
  people: [{ email: owner }],
  projects: [{ name: 'Shop', owner, notes: [{ title: 'Week', richContent: '<p>Mon</p><p>Wed</p>' }] }],
};

scene('The caret stays with its words when others write too', { as: owner, seed: week }, async (stage) => {
  const { phone, server } = stage;
  const { keyboard } = phone.page;
  const colleague = await server.signIn(owner);
  const id = server.ids.notes.Week!;
  const stored = async () => (await colleague.get(`/api/notes?id=${id}`)).body.richContent;
  const field = phone.page.locator('textarea:focus');
  /** A colleague changes the text while the app is left. */
  async function replace(richContent: string) {
    await phone.leaveApp();
    await colleague.put('/api/notes', { id, richContent });
    await phone.returnToApp();
  }
  const holds = (text: string) => expect.poll(() => field.inputValue()).toBe(text);

  await openProject(phone, server, 'Shop');
  await phone.tap('Week');
  await phone.sees(/Wed/);
  await phone.wait(1000);
  // Whoever begins to write has the newest text, though the note was open all the time.
  await colleague.put('/api/notes', { id, richContent: '<p>Mon</p><p>Tue</p><p>Wed</p>' });
  await phone.tapTwice(/Wed/);
  await holds('Mon\nTue\nWed');
  await keyboard.press('ArrowUp');
  await keyboard.type(' one');
  await expect.poll(stored).toBe('<p>Mon</p><p>Tue one</p><p>Wed</p>');
  await replace('<p>Monday</p><p>Tue one</p><p>Wed</p>');
  await holds('Monday\nTue one\nWed');
  await keyboard.type(' two');
  await expect.poll(stored).toBe('<p>Monday</p><p>Tue one two</p><p>Wed</p>');
  // What the colleague takes back doesn't return with the next letter.
  await replace('<p>Monday</p><p>Tue one</p><p>Wed</p>');
  await holds('Monday\nTue one\nWed');
  await keyboard.type('!');
  await expect.poll(stored).toBe('<p>Monday</p><p>Tue one!</p><p>Wed</p>');

  // A table can't be written in there. When it is gone, the field doesn't open by itself and take the focus.
  await replace('<table><tbody><tr><td><p>Oven</p></td></tr></tbody></table><p>Wed</p>');
  await phone.sees('Oven');
  await phone.tap('Open full page');
  await phone.page.waitForURL(/blank-note\?id=/);
  await phone.goBack();
  await replace('<p>Sunday</p>');
  await phone.sees('Sunday');
  expect(await phone.page.locator('textarea').count()).toBe(0);
});
