/*
 * Opens one seeded note on a phone page, types into it and checks which write requests reach the
 * server and what the note then holds. `write` does the typing, while `saves` reads the server's
 * request log and turns it into a list of saved changes. The scenes begin from the same seed,
 * whose words 'One', 'Two' and 'Four' are the places they tap. Saving lags behind typing, so
 * expectations about a coming save poll, and a plain `expect` stands where a save has already been
 * awaited or must be absent.
 */
import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { text } from './steps/notes.ts';

const owner = 'owner@example.com';
const member = 'member@example.com';

/** Touches the end of a line and writes there. */
async function write(phone: Pick<Phone, 'page'>, line: string, words: string) {
  // Text is matched as a part of the line, so 'Two' still finds a line that has meanwhile become
  // 'Two!'. The tap may land in the middle of a word, which is why End has to follow before
  // anything is typed.
  await text(phone).getByText(line).last().tap();
  await phone.page.keyboard.press('End');
  await phone.page.keyboard.type(words);
}

/**
 * Merges the method with the parsed body, so a save reads like { method, id, baseRevision,
 * richContent }. The path must match exactly, and a write whose body is not JSON would make this
 * throw.
 */
async function saves(server: SceneServer) {
  const { requests } = await server.control.requests();
  return requests
    .filter(({ method, path }) => method !== 'GET' && path === '/api/notes')
    .map(({ method, body }) => ({ method, ...JSON.parse(body) }));
}

/**
 * The member may view and edit, which lets some scenes change the same note from a second account.
 * The task item starts unticked.
 */
const seed: Seed = {
  people: [{ email: owner }, { email: member }],
  notes: [
    {
      title: 'Plan',
      owner,
      sharedWith: [member],
      shares: { [member]: ['view', 'edit'] },
      richContent:
        '<p>One</p><p>Two</p><ul data-type="taskList"><li data-type="taskItem" data-checked="false"><label><input type="checkbox"><span></span></label><div><p>milk</p></div></li></ul><p>Four</p>',
    },
  ],
};

scene(
  'A note saves itself, and only what was changed in it',
  { as: owner, seed },
  async ({ phone, server }) => {
    await phone.go('/projects');
    await phone.tap('Plan');
    await write(phone, 'Two', ' and');
    // The pause splits the typing, yet one save with both parts is expected: a save sent during
    // these 300 ms would hold just 'Two and' and fail the check of the text below.
    await phone.wait(300);
    await phone.page.keyboard.type(' more');
    await expect.poll(() => saves(server)).toHaveLength(1);
    const [save] = await saves(server);
    // Compares the complete set of keys. Apart from `method`, which `saves` adds, a changed text
    // may send its id, base revision and text; a title sent along would fail here.
    expect(Object.keys(save).sort()).toEqual(['baseRevision', 'id', 'method', 'richContent']);
    expect(save.richContent).toContain('<p>Two and more</p>');

    // A tick is undone while its save is in flight, just before the note is left.
    await server.control.trouble({ path: '/api/notes', method: 'PUT', delay: 2000 });
    const box = text(phone).locator('input');
    await box.tap();
    // After one second the tick's save is under way, and the delay of two seconds still holds it
    // when the box is tapped again. The undo therefore needs a save of its own, which makes three:
    // text, tick, untick.
    await phone.wait(1000);
    await box.tap();
    await phone.goBack();
    await phone.tap('Plan');
    await expect.poll(() => text(phone).locator('input').isChecked()).toBe(false);
    await expect.poll(async () => (await saves(server)).length).toBe(3);
    expect((await saves(server)).at(-1).richContent).toContain('data-checked="false"');
  },
);

scene('What is typed last is there again', { as: owner, seed }, async ({ phone, server }) => {
  await phone.go('/projects');
  await phone.tap('Plan');
  await write(phone, 'Two', '!');
  await phone.wait(300);
  await phone.goBack();
  await expect.poll(async () => (await saves(server)).at(-1)?.richContent).toContain('<p>Two!</p>');

  // This time nothing is changed, and so nothing is saved.
  await phone.tap('Plan');
  await text(phone).getByText('Two!').tap();
  await phone.goBack();
  await phone.sees('Plan');
  // The one save is the '!' of the first visit. Placing the cursor and leaving must not add a
  // second.
  expect(await saves(server)).toHaveLength(1);
});

/** Imitates a slow browser, which delivers a frame's messages when the frame may be gone. */
function delayMessages(): void {
  // Holds back each genuine message in the capture phase, before listeners that come later see it,
  // and sends a copy 400 ms afterwards. The copy carries just the data and the source.
  const hold = (event: MessageEvent) => {
    // Events dispatched by a script are not trusted, so the copies pass here. Without this check
    // each copy would be caught and delayed again, without end.
    if (!event.isTrusted) return;
    event.stopImmediatePropagation();
    const { data, source } = event;
    setTimeout(() => window.dispatchEvent(new MessageEvent('message', { data, source })), 400);
  };
  window.addEventListener('message', hold, true);
}

scene(
  'The last letters count, however soon one goes back',
  { as: owner, seed },
  async ({ phone, server }) => {
    await phone.go('/projects');
    await phone.tap('Plan');
    await write(phone, 'Two', ' and');
    // The first words must have arrived before messages are slowed, so that ' more' alone is still
    // on its way when the note is left.
    await text(phone).getByText('Two and').waitFor();
    // The function's source is sent to the page and run there, so it may not use anything declared
    // outside itself.
    await phone.page.evaluate(delayMessages);
    await phone.page.keyboard.type(' more');
    await phone.goBack();
    await phone.tap('Plan');
    await text(phone).getByText('Two and more').waitFor();
    await expect.poll(async () => (await saves(server)).at(-1)?.richContent).toContain('<p>Two and more</p>');
  },
);

scene('What is typed without a connection is sent later', { as: owner, seed }, async ({ phone, server }) => {
  await phone.go('/projects');
  await phone.sees('Plan');
  await phone.goOffline();
  await phone.tap('Plan');
  await write(phone, 'Four', ' offline');
  await phone.wait(3000);
  await phone.restart({ route: '/projects', offline: true });
  await phone.tap('Plan');
  await text(phone).getByText('Four offline').waitFor();
  // No write has reached the server yet, so the words seen after the restart came from what the
  // phone had kept.
  expect(await saves(server)).toEqual([]);
  await phone.comeBack();
  await expect.poll(async () => (await saves(server)).at(-1).richContent).toContain('Four offline');
});

scene('Two people write in one note', { as: owner, seed }, async ({ phone, server }) => {
  const id = server.ids.notes.Plan!;
  const elsewhere = await server.signIn(member);
  await phone.go('/projects');
  await phone.tap('Plan');
  await text(phone).getByText('Two').waitFor();
  // Somebody else's title and drawing are kept, and cause no conflict.
  const stroke = { color: '#25282D', width: 4, points: [{ x: 1, y: 1 }] };
  await elsewhere.put('/api/notes', { id, title: 'Big plan', drawingData: [stroke] });
  await write(phone, 'Two', '!');
  const note = async () => (await elsewhere.get(`/api/notes?id=${id}`)).body;
  await expect.poll(note).toMatchObject({
    title: 'Big plan',
    drawingData: [stroke],
    richContent: expect.stringContaining('Two!'),
  });

  // If both change the text, it is a conflict that keeps both.
  await elsewhere.put('/api/notes', { id, richContent: '<p>Theirs</p>' });
  // The phone's text still builds on the revision that the other member has just replaced.
  await write(phone, 'Two', '?');
  await phone.sees('Senkronizasyon sorunları');
  expect(await note()).toMatchObject({ richContent: '<p>Theirs</p>' });
});

scene('Two windows of a browser don’t undo each other', { as: owner, seed }, async ({ phone, server }) => {
  const address = `/blank-note?id=${server.ids.notes.Plan}`;
  const note = async () =>
    (await (await server.signIn(member)).get(`/api/notes?id=${server.ids.notes.Plan}`)).body.richContent;
  await phone.go(address);
  // By then this window has the database, so the second one gets none.
  await text(phone).getByText('Two').waitFor();
  // A page of the same context shares cookies and storage with the first one. An object with just
  // `page` is enough for `write` and `text`.
  const second = { page: await phone.page.context().newPage() };
  await second.page.goto(address);
  // Somebody who only then begins to write there would have the newest text.
  await text(second).getByText('Two').tap();

  await write(phone, 'One', ' here');
  await expect.poll(note).toContain('One here');
  await write(second, 'Two', ' there');
  await second.page.getByText('Both texts were kept').waitFor();
  expect(await note()).toContain('<p>One here</p><p>Two</p>');
  await second.page.getByText('Tamam').click();
  await second.page.getByText('Plan (yerel kopya)').waitFor();
  await text(second).getByText('Two there').waitFor();

  await write(phone, 'Two', '!');
  await expect.poll(note).toContain('<p>One here</p><p>Two!</p>');
});

scene('A note that the user comes back to is read again', { as: owner, seed }, async ({ phone, server }) => {
  const id = server.ids.notes.Plan!;
  await phone.go(`/blank-note?id=${id}`);
  await text(phone).getByText('Two').waitFor();
  // The note changes while the app is away, so 'Theirs' can reach the editor only by a new read
  // after the return.
  await phone.leaveApp();
  await (await server.signIn(member)).put('/api/notes', { id, richContent: '<p>Theirs</p>' });
  await phone.returnToApp();
  await write(phone, 'Theirs', '!');
  await expect.poll(async () => (await saves(server)).at(-1)?.richContent).toBe('<p>Theirs!</p>');
});

scene(
  'Refused pages stay on their note until a version is chosen',
  { as: owner, seed },
  async ({ phone, server }) => {
    const id = server.ids.notes.Plan!;
    const elsewhere = await server.signIn(member);
    const onServer = async () => (await elsewhere.get(`/api/notes?id=${id}`)).body.richContent;
    await phone.go('/projects');
    await phone.tap('Plan');
    await text(phone).getByText('Two').waitFor();
    await phone.goOffline();
    await write(phone, 'Two', ' pages');
    await phone.wait(1500);
    await elsewhere.put('/api/notes', { id, richContent: '<p>Typo</p>' });
    await phone.comeBack();
    await phone.sees('Çakışmalar (1)');

    // Writing goes on after the refusal and again after a restart. Each '!' must be kept with the
    // note, while the server's text stays as the other member left it.
    await write(phone, 'Two pages', '!');
    await phone.wait(1500);
    await phone.restart({ route: '/projects' });
    await phone.tap('Plan');
    await write(phone, 'Two pages!', '!');
    await phone.wait(1500);
    expect(await onServer()).toBe('<p>Typo</p>');

    await phone.go('/sync-issues');
    // The handler has to be in place before the tap that opens the dialog, because Playwright
    // dismisses a dialog nobody listens for.
    phone.page.once('dialog', (dialog) => dialog.accept());
    await phone.tap('Yerel sürüm');
    // ' pages', '!' and '!' were typed offline, after the refusal and after the restart, so this
    // text proves that none of the three was lost.
    await expect.poll(onServer).toContain('<p>Two pages!!</p>');
  },
);
