/*
 * Runs the app on a simulated phone and checks how notes, above all those on a task, are unfolded,
 * written, saved and merged. A scene gets `phone`, which taps and types, and `server`, which holds
 * the seeded data, hands out ids by title and can delay or fail requests. A second signed-in
 * session stands for other people: it changes data behind the phone's back and reads what was
 * really stored. Saving runs on after typing, so stored results are polled, while fixed waits
 * bridge the time in which a field ignores a loss of focus.
 */
import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { openProject } from './steps/projects.ts';

const owner = 'owner@example.com';
/**
 * Serves twice: as the seeded drawing on one note and as the drawing that another session puts on
 * a second note, where the scene then expects it unchanged.
 */
const stroke = { color: '#25282D', width: 4, points: [{ x: 1, y: 1 }] };
/**
 * Titles are the keys under which `server.ids` gives the ids, so they have to stay unique among
 * the notes and among the tasks. Sweep has no note and comes first, which lets scenes begin one
 * there with `.first()`.
 */
const seed: Seed = {
  people: [{ email: owner }],
  projects: [
    {
      name: 'Shop',
      owner,
      notes: [
        { title: 'Colours', richContent: '<p>Blue</p><p>Grey</p>', drawingData: [stroke] },
        { title: 'Trip', richContent: '<p>See <a href="https://a.b/map">the map</a> today</p>' },
      ],
      tasks: [
        { title: 'Sweep' },
        {
          title: 'Paint',
          notes: [{ title: 'Walls', richContent: '<h2>Hall</h2><p>Two coats</p>' }],
        },
      ],
    },
  ],
};

/**
 * Two tasks, so that one with an "Add a subtask" button remains when Sweep is deleted.
 */
const chores: Seed = {
  people: [{ email: owner }],
  projects: [{ name: 'Chores', owner, tasks: [{ title: 'Sweep' }, { title: 'Wash' }] }],
};

/**
 * Leaves two notes unfolded in a fixed order: Colours of the project first, Walls of the task
 * Paint second. Callers rely on this when they pick a button by its position.
 */
async function unfoldNotes(phone: Phone, server: SceneServer) {
  await openProject(phone, server, 'Shop');
  await phone.tap('Colours');
  // Until the note has been read, what is below it still moves.
  await phone.sees('Grey');
  await phone.tap('Paint');
  await phone.sees('Two coats');
  // `nth` counts from 0, so this waits for the second photo button, the one that belongs to Walls.
  await phone.page.getByLabel('Add a photo to note').nth(1).waitFor();
}

scene('A task’s note is read and written in its place', { as: owner, seed }, async ({ phone, server }) => {
  const elsewhere = await server.signIn(owner);
  const id = server.ids.notes.Walls!;
  // Reads the whole note through the other session, so that a pass shows what is stored and not
  // merely what the phone displays.
  const note = async () => (await elsewhere.get(`/api/notes?id=${id}`)).body;
  await unfoldNotes(phone, server);
  // The drawing on the first note shows only there.
  await phone.sees('Open full page');
  // Somebody else renames the note meanwhile, and draws on it.
  await elsewhere.put('/api/notes', { id, title: 'All walls', drawingData: [stroke] });

  // Two taps on the text turn the shown note into a text field.
  await phone.tapTwice(/Two coats/);
  const field = phone.page.locator('textarea:focus');
  // The stored HTML is edited as Markdown: `<h2>Hall</h2><p>Two coats</p>` becomes a `##` line, an
  // empty line and the paragraph.
  expect(await field.inputValue()).toBe('## Hall\n\nTwo coats');
  // The cursor is at the end of the text.
  await phone.page.keyboard.type('!');
  expect(await field.inputValue()).toBe('## Hall\n\nTwo coats!');
  // Covers both directions of the conversion: the single line break has to become a `<br>`
  // element, while the `<br>` typed as text has to be escaped and stay readable.
  await field.fill('**Hi**\nuse <br> here');
  // The title and drawing come from the other session, after the phone had read the note. Saving
  // the text must not put the phone's older values back.
  await expect.poll(note).toMatchObject({
    title: 'All walls',
    drawingData: [stroke],
    richContent: '<p><strong>Hi</strong><br>use &lt;br&gt; here</p>',
  });

  // A photo that is added while writing appears at once.
  const chooser = phone.page.waitForEvent('filechooser');
  await phone.tap(phone.page.getByLabel('Add a photo to note').nth(1));
  // The wait for the file chooser was started before the tap. Started afterwards, it could miss
  // the event.
  await (await chooser).setFiles('assets/icon.png');
  // The search is limited to the dialog because the project screen has an "Add" button of its own.
  await phone.tap(phone.page.getByRole('dialog').getByRole('button', { name: 'Add', exact: true }));
  await phone.page.getByLabel('Remove photo').waitFor();

  // That it couldn't be saved shows even after it was closed.
  await phone.tap('Photo');
  // Routes switch the browser's cache off, which has the photo.
  await phone.page.route('**/api/files/*', (route) => route.continue());
  // The five seconds of delay leave time to close the photo first, so the failure arrives when its
  // view is already gone.
  await server.control.trouble({ path: '/api/files/*', method: 'GET', delay: 5000, status: 500 });
  await phone.tap('Save to gallery');
  await phone.tap('Close');
  await phone.sees('The photo could not be saved. Please try again.');
});

// The upload takes six seconds, and in that time the screen is left, opened again and the same
// note edited. Neither the photo nor the text may overwrite the other.
scene('A photo that arrives late leaves what was written meanwhile', { as: owner, seed }, async (stage) => {
  const { phone, server } = stage;
  const elsewhere = await server.signIn(owner);
  const id = server.ids.notes.Colours!;
  const note = async () => (await elsewhere.get(`/api/notes?id=${id}`)).body.richContent;
  await phone.go('/projects');
  await phone.tap('Shop');
  await phone.tap('Colours');
  await phone.page.getByRole('button', { name: /Grey/ }).waitFor();
  await server.control.trouble({ path: '/api/files', method: 'POST', delay: 6000 });
  const chooser = phone.page.waitForEvent('filechooser');
  await phone.tap(phone.page.getByLabel('Add a photo to note').first());
  await (await chooser).setFiles('assets/icon.png');
  await phone.tap(phone.page.getByRole('dialog').getByRole('button', { name: 'Add', exact: true }));
  // Much shorter than the 6000 ms delay, so the photo is still on its way when the screen is left.
  await phone.wait(500);
  await phone.goBack();
  await phone.tap('Shop');
  // It is still unfolded.
  await phone.page.getByRole('button', { name: /Grey/ }).waitFor();
  await phone.tapTwice(/Grey/);
  await phone.page.locator('textarea:focus').waitFor();
  await phone.page.keyboard.type(' and red');
  // The time limit exceeds the delay of the upload. The pattern needs both changes in one stored
  // text, so it fails if either the words or the image got lost.
  await expect.poll(note, { timeout: 10_000 }).toMatch(/Grey and red.*<img/);
});

// Both sessions create a note for Sweep, the phone last. Instead of a second note or an
// overwritten one, the phone's text has to end up below the text that is already there.
scene('Two people begin a note on one task', { as: owner, seed }, async ({ phone, server }) => {
  const elsewhere = await server.signIn(owner);
  const place = { projectId: server.ids.projects.Shop, taskId: server.ids.tasks.Sweep };
  await phone.go(`/tasks/${place.projectId}`);
  await phone.sees('Sweep');
  await phone.tap(phone.page.getByLabel('Add a subtask').first());
  await phone.tap('Note');
  const field = phone.page.locator('textarea:focus');
  await field.fill('Ours');
  // The project is read for its `workspaceId`, which goes into the new note beside the project and
  // the task.
  const { body: project } = await elsewhere.get(`/api/projects/${place.projectId}`);
  const fields = {
    ...place,
    workspaceId: project.workspaceId,
    title: 'Theirs',
    richContent: '<p>Theirs</p>',
  };
  const { body: theirs } = await elsewhere.post('/api/notes', fields);
  // For about a second after it has opened, a field ignores that it loses the focus (`useDraftFocus`).
  await phone.wait(1300);
  // A tap away from the field takes its focus, and with that the begun note is finished.
  await phone.page.touchscreen.tap(120, 700);
  await expect
    .poll(async () => (await elsewhere.get(`/api/notes?id=${theirs._id}`)).body)
    .toMatchObject({ richContent: '<p>Theirs</p><p>Ours</p>' });
  // The phone takes over the other note's title too, which shows that it now knows the merged
  // note.
  await phone.page.getByLabel('Open note Theirs').first().waitFor();
});

scene('A note on a task that is deleted meanwhile is kept', { as: owner, seed: chores }, async (stage) => {
  const { phone, server } = stage;
  const elsewhere = await server.signIn(owner);
  const { keyboard, touchscreen } = phone.page;
  await openProject(phone, server, 'Chores');
  await phone.tap(phone.page.getByLabel('Add a subtask').first());
  await phone.tap('Note');
  await phone.page.locator('textarea:focus').fill('Buy a broom');
  // The phone isn't told: it still shows Sweep and holds an unsaved note for it.
  await elsewhere.delete('/api/tasks', { id: server.ids.tasks.Sweep });
  // For about a second, a field that has just opened doesn't count as left.
  await phone.wait(1300);
  await touchscreen.tap(120, 700);
  // Turkish for "OK"; it closes the message that follows the failed save.
  await phone.tap('Tamam');
  // A new task has the project read again.
  await phone.tap('Add');
  await phone.tap('Task');
  await phone.page.locator('input:focus').fill('Mop');
  await keyboard.press('Enter');
  // Once Sweep is gone from the list, the first "Add a subtask" button belongs to a task that
  // still exists.
  await phone.missesText('Sweep');
  await phone.tap(phone.page.getByLabel('Add a subtask').first());
  await phone.tap('Note');
  // Turkish for "Conflicts (1)": the text that lost its task is counted as one conflict.
  await phone.tap('Çakışmalar (1)');
  // The kept note is named after its deleted task, "Sweep Note", followed by the Turkish word for
  // conflict. The next line looks for the choice to keep the local copy.
  await phone.sees('Sweep Note — Çakışma');
  await phone.sees('Yerel kopyayı koru');
});

scene('A quick tap adds a photo to a note that is only begun', { as: owner, seed }, async (stage) => {
  const { phone, server } = stage;
  await openProject(phone, server, 'Shop');
  await phone.tap(phone.page.getByLabel('Add a subtask').first());
  await phone.tap('Note');
  await phone.page.locator('textarea:focus').fill('The broom');
  // For about a second after it has opened, a field ignores that it loses the focus (`useDraftFocus`).
  await phone.wait(1300);
  const chooser = phone.page.waitForEvent('filechooser');
  // No position is needed here: the other notes are folded, so the begun note has the one photo
  // button.
  await phone.tap(phone.page.getByLabel('Add a photo to note'));
  await (await chooser).setFiles('assets/icon.png');
  await phone.tap(phone.page.getByRole('dialog').getByRole('button', { name: 'Add', exact: true }));
  await phone.page.getByLabel('Remove photo').waitFor();
  // Adding the photo takes the focus from the field, and the typed text has to survive that.
  await phone.sees('The broom');
});

scene('A drawing below a task’s note keeps its room while one writes', { as: owner, seed }, async (stage) => {
  const { phone, server } = stage;
  const elsewhere = await server.signIn(owner);
  const id = server.ids.notes.Colours!;
  const body = async () => (await elsewhere.get(`/api/notes?id=${id}`)).body.richContent;
  // The empty lines are the room for the drawing.
  await elsewhere.put('/api/notes', { id, richContent: '<p>Grey</p><p></p><p></p>' });
  await openProject(phone, server, 'Shop');
  await phone.tap('Colours');
  await phone.page.getByRole('button', { name: /Grey/ }).waitFor();
  await phone.tapTwice(/Grey/);
  await phone.page.locator('textarea:focus').waitFor();
  await phone.page.keyboard.type(' and red');
  // An exact comparison, since the empty paragraphs are easily lost on the way through Markdown
  // and the drawing would then cover the text.
  await expect.poll(body).toBe('<p>Grey and red</p><p></p><p></p>');
});

// Goes through a note of the project and a note of a task, as both have to fold alike.
scene('A note folds at one tap, also while it is written', { as: owner, seed }, async ({ phone, server }) => {
  await unfoldNotes(phone, server);
  for (const [words, name] of [
    [/Grey/, 'Open note Colours'],
    [/Two coats/, 'Open note Walls'],
  ] as const) {
    await phone.tapTwice(words);
    // For about a second after it has opened, a field ignores that it loses the focus (`useDraftFocus`).
    await phone.page.locator('textarea:focus').waitFor();
    await phone.wait(1300);
    await phone.tap(phone.page.getByLabel(name).first());
    // The tap folds the note, and so does leaving the field: the second must not open it again.
    await phone.wait(600);
    // Read once after the pause instead of polled: a poll could catch the note folded for a moment
    // before it opened again.
    expect(await phone.page.getByLabel(name).first().getAttribute('aria-expanded')).toBe('false');
  }
});

scene('What is written on in a task’s note keeps all the rest', { as: owner, seed }, async (stage) => {
  const { phone, server } = stage;
  const elsewhere = await server.signIn(owner);
  const id = server.ids.notes.Trip!;
  const note = async () => (await elsewhere.get(`/api/notes?id=${id}`)).body.richContent;
  await openProject(phone, server, 'Shop');
  await phone.tap('Trip');
  await phone.page.getByRole('button', { name: /See the map today/ }).waitFor();
  await phone.tapTwice(/See the map today/);
  const field = phone.page.locator('textarea:focus');
  await field.waitFor();
  await phone.wait(1300);
  const { keyboard } = phone.page;
  // The field can't edit tables, except one that is just being typed.
  await keyboard.type('!\n\n| a | b |\n|---|---|\n| c | d');
  // The last table row still lacks its closing bar during this pause, so the unfinished table has
  // to get through a second without harm.
  await phone.wait(1000);
  await keyboard.type('|');
  // Checks three things at once: the link kept its address, the exclamation mark landed at the end
  // of the paragraph, and the table was stored as a real one. `[\s\S]*` also spans line breaks.
  await expect.poll(note).toMatch(/<a href="https:\/\/a.b\/map">the map<\/a> today!<\/p>[\s\S]*<td>d<\/td>/);

  // Somebody else writes meanwhile, and the project is read again.
  await elsewhere.put('/api/notes', { id, richContent: '<p>Theirs</p>' });
  await phone.leaveApp();
  await phone.returnToApp();
  // The field is still open and its own text is already saved, so it takes over the newer text.
  await expect.poll(() => field.inputValue()).toBe('Theirs');
  await keyboard.type('+');
  // Nothing of the earlier link or table may return with the next key.
  await expect.poll(note).toBe('<p>Theirs+</p>');
});

scene(
  'What is typed in a task’s note is the same when it opens again',
  { as: owner, seed },
  async (stage) => {
    const { phone, server } = stage;
    const field = phone.page.locator('textarea:focus');
    // Text that Markdown tends to change: a list that skips number 2, amounts with a sign, several
    // empty lines, a rule right below a line, and a check box.
    const typed = '**Keys**\n1. floor: Ann\n3. floor: Jo\n\n+ 200\n- 50\n\n\n- eggs\nCall Ben\n---\n[x] done';
    await openProject(phone, server, 'Shop');
    await phone.tap('Colours');
    await phone.page.getByRole('button', { name: /Grey/ }).waitFor();
    await phone.tapTwice(/Grey/);
    await field.fill(typed);
    const elsewhere = await server.signIn(owner);
    const note = async () =>
      (await elsewhere.get(`/api/notes?id=${server.ids.notes.Colours}`)).body.richContent;
    // Waits for the last typed word, so that the project isn't opened again before everything is
    // stored.
    await expect.poll(note).toContain('done');

    await openProject(phone, server, 'Shop');
    await phone.tap('Colours');
    const shown = phone.page.getByRole('button', { name: /Ann/ });
    await shown.waitFor();
    // The amounts keep their signs as plain text, whereas "- eggs" is shown as a list item with a
    // bullet.
    expect(await shown.innerText()).toMatch(
      /1\. floor: Ann\s+3\. floor: Jo\s+\+ 200\s+- 50\s+•\s+eggs\s+Call Ben/,
    );
    await phone.tapTwice(/3\. floor/);
    await field.waitFor();
    expect(await field.inputValue()).toBe(typed);
  },
);

scene(
  'A new note that an earlier run has left is saved by one of two tabs',
  { as: owner, seed },
  async (stage) => {
    const { phone, server } = stage;
    const route = `/tasks/${server.ids.projects.Shop}`;
    await phone.go(route);
    await phone.tap(phone.page.getByLabel('Add a subtask').first());
    await phone.tap('Note');
    await phone.page.locator('textarea:focus').fill('The broom');
    // The app ends a second after it was left, with the note still in its field, so the next start
    // finds it unsaved.
    await phone.leaveApp({ endsAfter: 1000 });
    await phone.restart({ route });
    // A page of the same browser context shares the stored data, so both tabs find the same
    // left-over note.
    const tabs = [phone.page, await phone.page.context().newPage()];
    await tabs[1]!.goto(route);
    await phone.page.getByLabel('Open note Sweep Note').first().waitFor();
    await tabs[1]!.getByText('Sweep').first().waitFor();
    // Whether the second tab saves it too doesn't always show: the task is folded there if the first one was quicker.
    await phone.wait(1000);
    const { body } = await (await server.signIn(owner)).get('/api/notes');
    // Splitting at the text gives one part more than there are matches: 2 parts mean one saved
    // note, 3 would mean that both tabs saved it.
    expect(JSON.stringify(body).split('The broom')).toHaveLength(2);
  },
);
