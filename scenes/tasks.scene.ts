/*
 * Plays through the task list of a project: creating, renaming, ordering, nesting, dating and
 * blocking tasks, with slow, refused or missing connections and with other people at work. The
 * phone or a second tab acts on the screen, and `tasksOf` or a direct request then tells what the
 * server holds. Small helpers open the project, start a task, find a row and drag by touch. Brief
 * flickers can't be caught by looking once, so some scenes put an observer into the page that
 * records them in its title.
 */
import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import { touch } from './harness/fingers.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';

const owner = 'olivia@example.org';
const member = 'marek@example.org';

/**
 * Seven tasks in all. Tart leads four levels down to Rye, Soup has one subtask, and the project
 * requires approval; scenes below count on each of these.
 */
const seed: Seed = {
  people: [{ email: owner }, { email: member }],
  workspaces: [{ name: 'Bakery', members: { [owner]: 'owner', [member]: 'member' } }],
  projects: [
    {
      name: 'Menu',
      owner,
      workspace: 'Bakery',
      assignees: [member],
      requireTaskApproval: true,
      tasks: [
        { title: 'Soup', priority: 'urgent', assignees: [member], subtasks: [{ title: 'Onions' }] },
        {
          title: 'Tart',
          subtasks: [{ title: 'Dough', subtasks: [{ title: 'Flour', subtasks: [{ title: 'Rye' }] }] }],
        },
        { title: 'Bread', priority: 'low' },
      ],
    },
  ],
};

/**
 * Opens the project called Menu, not a menu. `title` names a task that must be visible before the
 * scene goes on.
 */
const openMenu = async (phone: Phone, server: SceneServer, title = 'Soup') => {
  await phone.go(`/tasks/${server.ids.projects.Menu}`);
  // Waits until nothing lies over the screen any more.
  await phone.page.getByText(title, { exact: true }).tap({ trial: true });
};

/** The names of all tasks that the server has, with those of their parents. */
async function tasksOf(server: SceneServer) {
  const { body } = await (await server.signIn(owner)).get(`/api/tasks?projectId=${server.ids.projects.Menu}`);
  const tasks = body as unknown as { _id: string; title: string; parentId: string | null }[];
  // Gives an empty name for a task at the root, and equally for one whose parent isn't in the
  // answer.
  const titleOf = (id: string | null) => tasks.find(({ _id }) => _id === id)?.title ?? '';
  // Maps each title to its parent's title, as in `{ Onions: 'Soup', Soup: '' }`. Tasks with equal
  // titles collapse into one entry, so this can't be used to count duplicates.
  return Object.fromEntries(tasks.map(({ title, parentId }) => [title, titleOf(parentId)]));
}

async function startTask(phone: Phone) {
  // The anchors keep "Add a subtask" from matching.
  await phone.tap(/^Add$/);
  await phone.tap(/^Task$/);
}

const confirm = (phone: Phone) => phone.page.getByRole('button', { name: 'Create task' });

scene('A new task gets its name in the list', { seed, as: owner }, async ({ phone, server }) => {
  await openMenu(phone, server);
  await startTask(phone);
  await phone.type('New task name...', '   ');
  // A name of nothing but spaces must not be accepted by Enter either; the field stays open for
  // the real name.
  await phone.page.keyboard.press('Enter');
  expect(await confirm(phone).isDisabled()).toBe(true);
  await phone.type('New task name...', 'Buns');
  // With a mouse: if its click took the focus from the field, the app would ask whether to save.
  await confirm(phone).click();
  await phone.sees('Buns');
  await confirm(phone).waitFor({ state: 'detached' });
  expect(await phone.page.getByText('Save task?').count()).toBe(0);

  await startTask(phone);
  await phone.type('New task name...', 'Rolls');
  // A tap on the project's name leaves the field while it holds text, which brings up the question
  // whether to save.
  await phone.tap('Menu');
  await phone.sees('Save task?');
  // Just the first attempt is refused. The typed name has to survive that, so that the second tap
  // on "Create task" can send it.
  await server.control.trouble({ method: 'POST', path: '/api/tasks', status: 422, times: 1 });
  await phone.tap('Save');
  await phone.sees('Task could not be created');
  await phone.tap('Tamam');
  await phone.tap('Create task');
  await confirm(phone).waitFor({ state: 'detached' });
  await phone.sees('Rolls');
  expect(Object.keys(await tasksOf(server))).toEqual(expect.arrayContaining(['Buns', 'Rolls']));
});

scene(
  'In a project that others have moved to the trash, only what was begun can still be written',
  { seed, as: member },
  async ({ phone, server }) => {
    const id = server.ids.projects.Menu;
    const web = await server.signIn(owner);
    // Has to match exactly, as "Add a subtask" would fit otherwise. This button stands for the
    // right to begin something new.
    const add = phone.page.getByLabel('Add', { exact: true });
    await openMenu(phone, server);
    await startTask(phone);
    await phone.type('New task name...', 'Rolls');
    await web.delete('/api/projects', { id });
    await phone.leaveApp();
    await phone.returnToApp();
    // The button for new tasks disappears, but the field that was already open stays with its
    // text.
    await add.waitFor({ state: 'detached' });
    await confirm(phone).click();
    await phone.sees('This project does not exist any more.');
    await phone.tap('Tamam');

    await web.patch('/api/projects', { id, action: 'restore' });
    await phone.leaveApp();
    await phone.returnToApp();
    await add.waitFor();
    await confirm(phone).click();
    // After the project is restored, the name typed before the deletion is saved without being
    // typed again.
    await expect.poll(() => tasksOf(server)).toHaveProperty('Rolls');
  },
);

scene(
  'The new name of a task is saved though others move the project to the trash just then',
  { seed, as: member },
  async ({ phone, server }) => {
    const web = await server.signIn(owner);
    await openMenu(phone, server);
    await phone.tapTwice('Bread');
    await phone.page.locator('input:focus').fill('Rye bread');
    // Offline before the deletion, the phone can't learn of it and keeps the edited name to send
    // later.
    await phone.goOffline();
    await web.delete('/api/projects', { id: server.ids.projects.Menu });
    await phone.comeBack();
    await expect.poll(() => tasksOf(server), { timeout: 10_000 }).toHaveProperty('Rye bread');
  },
);

scene('A slow creation leaves the next one alone', { seed, as: owner }, async ({ phone, server }) => {
  await openMenu(phone, server);
  // This task appears once the project has been read again.
  const elsewhere = { projectId: server.ids.projects.Menu, title: 'From elsewhere' };
  await (await server.signIn(owner)).post('/api/tasks', elsewhere);
  // No `method` is given, so the delay isn't limited to the creation of tasks.
  await server.control.trouble({ path: '/api/tasks', delay: 3000 });
  await startTask(phone);
  await phone.type('New task name...', 'A task');
  await phone.tap('Create task');
  await confirm(phone).waitFor({ state: 'detached' });
  await startTask(phone);
  await phone.type('New task name...', 'B task');
  // Its appearance proves that the list was read again while the second name was being typed. That
  // must not clear or close the second field.
  await phone.sees('From elsewhere');
  expect(await phone.page.getByPlaceholder('New task name...').inputValue()).toBe('B task');
});

scene('A refusal is told while the next task is typed', { seed, as: owner }, async ({ phone, server }) => {
  await openMenu(phone, server);
  // Six seconds leave time to begin a subtask before the refusal of the first task arrives.
  await server.control.trouble({ path: '/api/tasks', method: 'POST', status: 422, delay: 6000, times: 1 });
  await startTask(phone);
  await phone.type('New task name...', 'A task');
  await phone.tap('Create task');
  await phone.tap('Add a subtask');
  await phone.tap('Subtask');
  await phone.type('New subtask name...', 'B task');
  await phone.sees('Task could not be created');
  await phone.wait(1000);
  // Looked for again after a second, because the message must not be swept away by the field that
  // is open below it.
  await phone.sees('Task could not be created');
  expect(await phone.page.getByText('Save task?').count()).toBe(0);
});

scene('A project’s name is saved only if it was edited', { seed, as: owner }, async ({ phone, server }) => {
  const web = await server.signIn(owner);
  const id = server.ids.projects.Menu;
  const name = async () => (await web.get(`/api/projects/${id}`)).body.name;
  await openMenu(phone, server);
  await phone.tap('Edit project name');
  // The name changes elsewhere while the field is open but untouched, so the field has to follow.
  await web.put('/api/projects', { id, name: 'Autumn' });
  await phone.leaveApp();
  await phone.returnToApp();
  const field = phone.page.getByLabel('Project name', { exact: true });
  await expect.poll(() => field.inputValue()).toBe('Autumn');
  await phone.tap('Save project name');
  await field.waitFor({ state: 'detached' });
  // Saving an unedited field must not write the name with which it was opened, Menu, over the new
  // one.
  expect(await name()).toBe('Autumn');
  await phone.tap('Edit project name');
  await phone.type('Project name', 'Winter');
  await phone.tap('Save project name');
  await expect.poll(name).toBe('Winter');
});

scene('Work without a connection stays, and arrives once', { seed, as: owner }, async ({ phone, server }) => {
  await openMenu(phone, server);
  const route = `/tasks/${server.ids.projects.Menu}`;
  // What was read is stored a moment later.
  await phone.wait(2000);
  // Started without a connection, the app can show Soup only from what it stored on the phone.
  await phone.restart({ offline: true, route });
  await phone.sees('Soup');
  await startTask(phone);
  await phone.type('New task name...', 'Jam');
  await phone.tap('Create task');
  await phone.sees('Jam');
  await rename(phone, 'Soup', 'Stew');
  await phone.wait(500);
  // The second offline start shows that unsent work is stored as well, not just held in memory.
  await phone.restart({ offline: true, route });
  await phone.sees('Jam');
  await phone.sees('Stew');

  await phone.page.evaluate(() => {
    // True while both names are in the page. The observer runs this after changes to the page and
    // marks the title if a name was missing even briefly, for instance while local entries are
    // exchanged for those of the server.
    const texts = () => ['Jam', 'Stew'].every((text) => document.body.textContent?.includes(text));
    new MutationObserver(() => {
      if (!texts()) document.title = 'blinked';
    }).observe(document.body, { subtree: true, childList: true, characterData: true });
  });
  await phone.comeBack();
  await expect.poll(() => tasksOf(server)).toMatchObject({ Jam: '', Stew: '' });
  // Has to come before the next rename: that takes Jam off the page and makes the observer mark
  // the title.
  expect(await phone.page.title()).not.toBe('blinked');
  await rename(phone, 'Jam', 'Marmalade');
  await expect.poll(() => tasksOf(server)).toHaveProperty('Marmalade');
  // The seven seeded tasks and the new one. Had Jam been sent twice, the rename would have left
  // one behind, and there would be nine titles.
  expect(Object.keys(await tasksOf(server))).toHaveLength(8);
});

scene(
  'Typed names outlast the return of the connection and the screen',
  { seed, as: owner },
  async ({ phone, server }) => {
    await openMenu(phone, server);
    await phone.goOffline();
    await startTask(phone);
    await phone.type('New task name...', 'Jam');
    await phone.tap('Create task');
    // The parent has not reached the server yet, so the subtask is begun under a task that exists
    // only on the phone.
    await rowOf(phone, 'Jam').getByLabel('Add a subtask').tap();
    await phone.tap('Subtask');
    await phone.type('New subtask name...', 'Berries');
    // Waits for a task list that already contains Jam. The wait is set up before the connection
    // returns, so that the answer can't slip by.
    const read = phone.page.waitForResponse(
      async (answer) => answer.url().includes('/api/tasks?') && (await answer.text()).includes('Jam'),
    );
    await phone.comeBack();
    await read;
    // Sent only after the parent came back from the server, so the subtask has to find its parent
    // under the id that holds there.
    await phone.tap('Create task');
    await expect.poll(() => tasksOf(server)).toMatchObject({ Berries: 'Jam' });

    await confirm(phone).waitFor({ state: 'detached' });
    await phone.tapTwice('Tart');
    await phone.type('Tart', 'Pie');
    // The screen closes while the field has the focus, as with the back key.
    await phone.page.evaluate(() => {
      // `pushState` fires no event of its own, so the next line sends `popstate` by hand to let
      // the app notice the new address.
      history.pushState({}, '', '/projects');
      dispatchEvent(new PopStateEvent('popstate'));
    });
    await expect.poll(() => tasksOf(server)).toHaveProperty('Pie');
  },
);

/**
 * Finds a row by the exact text of a task in it, so that "Jam" doesn't match a longer name.
 */
const rowOf = (phone: Phone, title: string) =>
  phone.page.locator('[data-row]').filter({ has: phone.page.getByText(title, { exact: true }) });

/**
 * The vertical position of a row on the screen in pixels, or `NaN` if the row has no box.
 */
const topOf = async (phone: Phone, title: string) =>
  (await rowOf(phone, title).boundingBox())?.y ?? Number.NaN;

scene("An order that can't be saved is taken back", { seed, as: owner }, async ({ phone, server }) => {
  await openMenu(phone, server);
  await phone.goOffline();
  const before = await topOf(phone, 'Tart');
  // Drags the row up by 45 pixels, enough to change places, while the server can't be reached.
  await touch(phone.page, rowOf(phone, 'Tart').getByLabel('Expand subtasks'), { by: { y: -45 }, hold: true });
  await phone.sees('Order could not be saved');
  // Polled, since the row needs a moment to get back to its old place.
  await expect.poll(() => topOf(phone, 'Tart')).toBe(before);
});

/**
 * Makes 60 numbered tasks, from "Shelf 0" to "Shelf 59" for example: more than fit on one screen.
 */
const named = (name: string) => Array.from({ length: 60 }, (_, at) => ({ title: `${name} ${at}` }));
/**
 * Cellar stands below all shelves and holds the jars, so a jar that was searched for lies far
 * outside the first screen.
 */
const tasks = [...named('Shelf'), { title: 'Cellar', priority: 'low' as const, subtasks: named('Jar') }];
const long: Seed = { people: [{ email: owner }], projects: [{ name: 'Stock', owner, tasks }] };

scene(
  'A task that was searched for shows with its branch',
  { seed: long, as: owner },
  async ({ phone, server }) => {
    await phone.go(`/tasks/${server.ids.projects.Stock}`);
    await phone.sees('Shelf 0');
    // The first row marks where the list begins on the screen, before anything has scrolled.
    const top = await topOf(phone, 'Shelf 0');
    await phone.tap(/^Search/);
    await phone.type('Search this note...', 'jar 7');
    await phone.tap('Jar 7');
    // The parent of the found jar has to stand at the top of the list. A precision of -1 allows a
    // difference of less than 5 pixels.
    await expect.poll(() => topOf(phone, 'Cellar')).toBeCloseTo(top, -1);
  },
);

/**
 * Renames a task and also checks that the old name doesn't flash up between Enter and the new
 * name. The title must not contain a double quote, as it is put into a quoted XPath text.
 */
async function rename(phone: Phone, title: string, next: string) {
  await phone.tapTwice(title);
  await phone.page.locator('input:focus').fill(next);
  await phone.page.evaluate((old) => {
    // The text in an input is not a text node, so the old name isn't found while the field is
    // open, but it is as soon as a row shows it again.
    const isBack = () => document.evaluate(`//*[text()="${old}"]`, document).iterateNext();
    new MutationObserver(() => {
      if (isBack()) document.title = 'old name';
    }).observe(document.body, { subtree: true, childList: true, characterData: true });
  }, title);
  await phone.page.keyboard.press('Enter');
  await phone.sees(next);
  expect(await phone.page.title()).not.toBe('old name');
}

scene('"Completed" asks for approval', { seed, as: member }, async ({ phone, server }) => {
  await openMenu(phone, server);
  await phone.tap('Open task menu');
  await phone.tap(/^Status: /);
  await phone.tap('Completed');
  await phone.sees('Task sent for approval');
  await phone.tap('Open task menu');
  await phone.sees('Awaiting approval');
  const { requests } = await server.control.requests();
  // Looks at what the phone really sent: it asks for `done`, although the screen then speaks of
  // approval.
  const change = requests.find(({ method, path }) => method === 'PUT' && path === '/api/tasks');
  // If no such request was made, the empty object makes the comparison fail with a readable
  // message.
  expect(JSON.parse(change?.body ?? '{}')).toMatchObject({ status: 'done' });
});

scene(
  'A task held still under another becomes its subtask',
  { seed, as: owner },
  async ({ phone, server }) => {
    await openMenu(phone, server);
    await nest(phone, 'Bread', 'Soup');
    await phone.sees('Task moved under its new parent');
    expect(await tasksOf(server)).toMatchObject({ Bread: 'Soup' });

    // Somebody else archives the next parent, which still shows here.
    await (await server.signIn(owner)).patch('/api/tasks', { id: server.ids.tasks.Tart, action: 'archive' });
    // The phone still offers Tart as a parent. As it is archived by now, Bread has to go to the
    // root instead of vanishing with it.
    await nest(phone, 'Bread', 'Tart');
    await phone.sees('Task moved to the root');
    await phone.missesText('Tart');
    expect(await tasksOf(server)).toMatchObject({ Bread: '' });
  },
);

scene(
  'A branch that would grow too deep lands beside the task, not under it',
  { seed, as: owner },
  async ({ phone, server }) => {
    // `focus` opens the branch down to Rye, which would otherwise be hidden inside its folded
    // parents.
    await phone.go(`/tasks/${server.ids.projects.Menu}?focus=${server.ids.tasks.Rye}`);
    await phone.page.getByText('Rye', { exact: true }).tap({ trial: true });
    await phone.wait(1000);
    await nest(phone, 'Soup', 'Rye');
    await phone.sees('Task moved under its new parent');
    // Rye is on level 4. Under it, Soup would be on level 5 and Onions on 6; beside it, below
    // Flour, they take levels 4 and 5. Onions has to stay with Soup.
    expect(await tasksOf(server)).toMatchObject({ Soup: 'Flour', Onions: 'Soup' });
  },
);

/** Drags a task by its marker to just below another, holds it still there and lets go. */
async function nest(phone: Phone, title: string, under: string) {
  const { page } = phone;
  const boxOf = async (text: string) => (await page.getByText(text, { exact: true }).boundingBox())!;
  const [from, to] = [await boxOf(title), await boxOf(under)];
  // Raw touch events go through the DevTools protocol, which ties this helper to Chromium.
  const session = await page.context().newCDPSession(page);
  // Without `y` the list of touch points is empty, as the end of a touch requires. An x of 26 hits
  // the marker at the left of a row.
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 26, y }] });
  const start = from.y + from.height / 2;
  // Aims below the middle of the target, further when dragging upwards. With a target middle at
  // 310, the finger stops at 340 on the way up and at 320 on the way down.
  const end = to.y + to.height / 2 + (to.y < from.y ? 30 : 10);
  await send('touchStart', start);
  // The finger rests first, so that the touch counts as picking up the task and not as scrolling.
  await page.waitForTimeout(900);
  // Ten small moves instead of one jump: from 600 to 340 the finger passes 574, 548 and so on.
  for (let step = 1; step <= 10; step += 1) {
    await send('touchMove', start + ((end - start) * step) / 10);
    await page.waitForTimeout(20);
  }
  // Holding still is what makes the task a subtask, so this pause must not be shortened lightly.
  await page.waitForTimeout(2500);
  await send('touchEnd');
}

scene('Saving dates and a blocker keeps what others have changed', { seed, as: owner }, async (stage) => {
  const { phone, server } = stage;
  const id = server.ids.tasks.Bread!;
  const web = await server.signIn(member);
  const task = async () => (await web.get(`/api/tasks/${id}`)).body;
  // Always sends both dates, from another member's session.
  const plan = (startDate: string, dueDate: string) => web.put('/api/tasks', { id, startDate, dueDate });
  const block = (note: string, extraDays: number) =>
    web.post(`/api/tasks/${id}/blocker`, { action: 'block', note, extraDays });
  const menu = phone.page.locator('[data-row]').filter({ hasText: 'Bread' }).getByLabel('Open task menu');
  await plan('2026-03-02T09:00:00.000Z', '2026-03-05T09:00:00.000Z');
  await block('No flour', 2);
  await openMenu(phone, server, 'Bread');

  const moved = { startDate: '2026-03-09T09:00:00.000Z', dueDate: '2026-03-12T09:00:00.000Z' };
  // The phone opened the project with the older dates and must not write them back when its dialog
  // is saved without a change.
  await plan(moved.startDate, moved.dueDate);
  await menu.tap();
  await phone.tap(/^Date: /);
  await phone.tap('Save dates');
  await phone.missesText('Date Range');

  await menu.tap();
  await phone.tap('Blocked · see blocker');
  await phone.tap('Edit note');
  // Changes the note while the phone has the same blocker open for editing. The phone itself then
  // changes only the days.
  await block('No flour, no yeast', 2);
  await phone.tap('+7 days');
  await phone.tap('Update note');
  await phone.sees('Managers notified');
  // Both sides survive: dates and note from the other member, the 7 days from the phone.
  expect(await task()).toMatchObject({ ...moved, blockedNote: 'No flour, no yeast', blockedExtraDays: 7 });
});

scene(
  'A task is due on a day of the next month that this month’s page shows',
  { seed, as: owner },
  async (stage) => {
    const { phone, server } = stage;
    const id = server.ids.tasks.Bread!;
    const web = await server.signIn(member);
    // Both dates lie in the last days of March, so the calendar opens on that month.
    await web.put('/api/tasks', { id, startDate: '2026-03-30T09:00:00Z', dueDate: '2026-03-31T09:00:00Z' });
    await openMenu(phone, server, 'Bread');
    await phone.page.locator('[data-row]').filter({ hasText: 'Bread' }).getByLabel('Open task menu').tap();
    await phone.tap(/^Date: /);
    // The last week on the March page runs on into April. The tap has to pick the day in April,
    // not the second of March.
    await phone.tap(/Thursday 2 April 2026/);
    await phone.tap('Save dates');
    // Compares the day only; the stored time of day may differ.
    await expect.poll(async () => (await web.get(`/api/tasks/${id}`)).body.dueDate).toMatch('2026-04-02');
  },
);

scene('In a second window too, trying again makes a task once', { seed, as: owner }, async (stage) => {
  const { phone, server } = stage;
  const address = `/tasks/${server.ids.projects.Menu}`;
  await phone.go(address);
  await phone.sees('Soup');
  // Only the first window has the database, and with it the queue.
  const second = await phone.page.context().newPage();
  // The parameter opens the field for a new task at once.
  await second.goto(`${address}?createTask=1`);
  await second.getByLabel('Share project').waitFor();
  await second.getByPlaceholder('New task name...').fill('Buns');
  // Without `times`, since the browser itself repeats a dropped request.
  await server.control.trouble({ method: 'POST', path: '/api/tasks', drop: 'after' });
  await second.getByLabel('Create task').tap();
  await second.getByText('Tamam').tap();
  // From here on requests get through again, so the second tap on the same button can succeed.
  await server.control.calm();
  await second.getByLabel('Create task').tap();
  await second.getByLabel('Create task').waitFor({ state: 'hidden' });
  // Reads the plain list instead of using `tasksOf`, which would hide a second task of the same
  // name.
  const { body } = await (await server.signIn(owner)).get(`/api/tasks?projectId=${server.ids.projects.Menu}`);
  expect(body.filter(({ title }: { title: string }) => title === 'Buns')).toHaveLength(1);
});

scene('Two tabs leave each other what is half-typed', { seed, as: owner }, async ({ phone, server }) => {
  const address = `/tasks/${server.ids.projects.Menu}`;
  await openMenu(phone, server);
  await phone.leaveApp();
  const second = await phone.page.context().newPage();
  await second.goto(`${address}?createTask=1`);
  // The name stays unsent in this tab while the first tab goes on to create another task.
  await second.getByPlaceholder('New task name...').fill('Buns');
  await phone.returnToApp();
  await startTask(phone);
  await phone.type('New task name...', 'Jam');
  await phone.tap('Create task');
  await expect.poll(() => tasksOf(server)).toHaveProperty('Jam');
  await second.close();
  await phone.go(address);
  // The address no longer asks for a new task, yet the field opens with the other tab's text.
  // Creating Jam in the first tab has not wiped that draft.
  await expect.poll(() => phone.page.getByPlaceholder('New task name...').inputValue()).toBe('Buns');
});
