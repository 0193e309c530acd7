/*
 * Checks that drafts outlive a restart and stay with the person who wrote them, by driving a
 * simulated phone through sign-ins and restarts. Each test writes through the draft state, waits
 * until the key-value store or the kept files show the effect, and then opens the drafts again.
 * The waiting matters, because `set` returns before anything has reached the device.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Phone, startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';

const [ADA, BO] = ['ada@example.org', 'bo@example.org'];
let phone: Phone;

beforeEach(async () => {
  phone = await startPhone({ people: [{ email: ADA }, { email: BO }] });
  await phone.signIn(ADA);
});

/**
 * Asks for the drafts again at each call, so they belong to whoever is signed in at that moment.
 * `open` is awaited first because `of` alone would start without the stored attachments.
 */
async function openDrafts() {
  const { currentDrafts, NO_DRAFT } = await import('./drafts');
  const drafts = currentDrafts();
  await drafts.open('task:1');
  return { textOf: (place: string) => drafts.of(place).get().text, drafts, NO_DRAFT };
}
/**
 * Each entry is joined as its key and value, so a test can look for either; an empty string means
 * that no such entry is left.
 */
const stored = () => [...device.keyValues].filter(([key]) => key.includes('unsent')).join();

test('What was begun is there after a restart, for nobody else, and gone once it was sent', async () => {
  const before = await openDrafts();
  before.drafts.of('task:1').set({ text: 'Half a' });
  // 'Blue' is only the text the draft begins with. After the restart `of` gets no such text, so
  // 'Green' can only come from storage.
  before.drafts.of('edit:2', 'Blue').set({ text: 'Green' });
  await vi.waitFor(() => expect(stored()).toContain('Green'));
  await phone.signOut();
  await phone.signIn(BO);
  expect((await openDrafts()).textOf('task:1')).toBe('');
  await phone.signIn(ADA);
  await phone.restart();

  const { textOf, drafts, NO_DRAFT } = await openDrafts();
  expect([textOf('task:1'), textOf('edit:2')]).toEqual(['Half a', 'Green']);
  // Both ways of ending a draft must clear its text: setting it empty, and forgetting its place.
  drafts.of('task:1').set(NO_DRAFT);
  drafts.forget('edit:2');
  await vi.waitFor(() => expect(stored()).toBe(''));
});

test('What an earlier version has stored of a message is there, and is forgotten once it was sent', async () => {
  const { drafts } = await openDrafts();
  drafts.of('task:1').set({ text: 'Salt' });
  await vi.waitFor(() => expect(stored()).toContain('Salt'));
  const [key = ''] = [...device.keyValues.keys()].filter((each) => each.includes('unsent'));
  device.keyValues.delete(key);
  // Puts the text where it used to lie: under another key, as a plain map from place to text.
  device.keyValues.set(key.replace('unsent', 'message-drafts'), JSON.stringify({ 'task:1': 'Salt' }));

  await phone.restart();
  const after = await openDrafts();
  expect(after.textOf('task:1')).toBe('Salt');
  after.drafts.forget('task:1');
  await vi.waitFor(() => expect(stored()).toBe(''));
  // A second restart shows that the old entry isn't taken over once more.
  await phone.restart();
  expect((await openDrafts()).textOf('task:1')).toBe('');
});

test('What is attached to a message comes back for the same person, until it is removed or sent', async () => {
  const picture = { uri: 'file:///photo.jpg', base64: btoa('picture') };
  const document = { name: 'a.txt', type: 'text/plain', size: 4, base64: btoa('text') };
  const before = await openDrafts();
  // The pictures have equal content but are two objects, so each gets a file of its own; with the
  // document that makes three.
  before.drafts.of('task:1').set({ images: [picture, { ...picture, uri: 'file:///other.jpg' }], document });
  await phone.signOut();
  await phone.signIn(BO);
  const { drafts: others, NO_DRAFT } = await openDrafts();
  expect(others.of('task:1').get()).toEqual(NO_DRAFT);
  others.of('task:1').set({ text: 'Mine' });
  await phone.signIn(ADA);
  await vi.waitFor(() => expect(stored()).toContain('a.txt'));
  await phone.restart();

  const draft = (await openDrafts()).drafts.of('task:1');
  const [first, second] = draft.get().images;
  expect([first?.base64, second?.base64, draft.get().document]).toEqual([
    picture.base64,
    picture.base64,
    document,
  ]);
  // The first picture is the object that was read back, so it keeps its file. The second one's
  // file goes after the delay, which leaves two: a picture and the document.
  draft.set({ images: [first!] });
  await vi.waitFor(() => expect(device.keptFiles.size).toBe(2));
  draft.set(NO_DRAFT);
  // Bo's text 'Mine' may still be stored, so this looks for Ada's document instead of an empty
  // store.
  await vi.waitFor(() =>
    expect([device.keptFiles.size, stored()]).toEqual([0, expect.not.stringContaining('a.txt')]),
  );
});

test('A picture comes back if the app ends as it is being sent', async () => {
  const { drafts, NO_DRAFT } = await openDrafts();
  const picture = { uri: 'file:///photo.jpg', base64: btoa('picture') };
  drafts.of('task:1').set({ images: [picture] });
  await vi.waitFor(() => expect(stored()).toContain('message-files'));
  drafts.of('task:1').set(NO_DRAFT);
  // Restarts at once, within the 500 ms for which the files of an emptied draft are kept.
  await phone.restart();
  expect((await openDrafts()).drafts.of('task:1').get().images).toMatchObject([{ base64: picture.base64 }]);
});
