import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from '../testing/phone';
import { insertAt, serverFileIdOf } from './file-id';

const id = 'a1b2c3d4e5f6a7b8c9d0e1f2';

test.each([
  [`/api/files/${id}`, id],
  [`https://x.example/api/files/${id}?size=2`, id],
  [`/api/files/${id.slice(1)}`, null],
  [`/api/files/${id}0`, null],
  [`data:image/jpeg;base64,/api/files/${id}`, null],
  [undefined, null],
])('the file in %s', (url, fileId) => expect(serverFileIdOf(url)).toBe(fileId));

test('an entry is put back at its place, and never twice', () => {
  expect(insertAt(['a', 'b'], 1, 'x')).toEqual(['a', 'x', 'b']);
  expect(insertAt(['a', 'x', 'b'], 99, 'x')).toEqual(['a', 'b', 'x']);
  expect(insertAt(null, Number.NaN, 'x')).toEqual(['x']);
});

let phone: Phone;
let list: string;
let item: string;

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'], shouldAdvanceTime: true });
  const anna = 'anna@example.com';
  phone = await startPhone({
    people: [{ email: anna }],
    checklists: [{ fileName: 'Trip', owner: anna, items: ['Tent'] }],
  });
  await phone.signIn(anna);
  list = phone.server.ids.checklists.Trip!;
  item = (await phone.app.api.getChecklist(list)).items![0]!._id;
});
afterEach(() => void vi.useRealTimers());

const load = () => import('./index');
const upload = async () => {
  const fields = { name: 'a.jpg', type: 'image/jpeg', data: 'data:image/jpeg;base64,AAAA' };
  const { _id } = await phone.app.api.uploadFile({ ...fields, taskId: `checklist:${list}:${item}` });
  return `/api/files/${_id}`;
};
const fileCount = async () => (await phone.app.api.getChecklistFiles(list)).length;
const setImages = (images: string[]) =>
  phone.app.api.updateChecklist(list, { items: [{ _id: item, text: 'Tent', images }] });

test('a removed photo goes 5 s later, also when the app was closed meanwhile', async () => {
  const [kept, gone] = [await upload(), await upload()];
  const first = await load();
  const owner = { type: 'checklist', id: list } as const;
  await first.scheduleFileDelete(kept, { owner });
  await first.scheduleFileDelete(gone, { owner });
  await first.cancelFileDelete(kept);
  expect([first.isPhotoLeaving(kept), first.isPhotoLeaving(gone)]).toEqual([false, true]);

  await phone.restart();
  const { watchPhotoDeletions, loadPhotoDeletions, isPhotoLeaving } = await load();
  const stop = watchPhotoDeletions();
  await loadPhotoDeletions();
  expect([isPhotoLeaving(gone), await fileCount()]).toEqual([true, 2]);
  await vi.advanceTimersByTimeAsync(5000);
  await vi.waitFor(async () => expect([isPhotoLeaving(gone), await fileCount()]).toEqual([false, 1]));
  stop();
});

test('the file waits for the queue, and stays when the record still shows it', async () => {
  const url = await upload();
  await setImages([url]);
  const { scheduleFileDelete, isPhotoLeaving } = await load();
  phone.goOffline();
  await setImages([]);
  await scheduleFileDelete(url, { owner: { type: 'checklist', id: list }, delayMs: 0 });
  await vi.advanceTimersByTimeAsync(1000);
  expect(isPhotoLeaving(url)).toBe(true);
  await phone.goOnline();
  await vi.advanceTimersByTimeAsync(10_000);
  await vi.waitFor(async () => expect(await fileCount()).toBe(0));

  const used = await upload();
  await setImages([used]);
  await scheduleFileDelete(used, { owner: { type: 'checklist', id: list }, delayMs: 0 });
  await vi.waitFor(() => expect(isPhotoLeaving(used)).toBe(false));
  expect(await fileCount()).toBe(1);
});

test('a removed photo can be brought back for 5 s from when its removal was saved, also while another one goes', async () => {
  const [other, url] = [await upload(), await upload()];
  const { scheduleFileDelete, cancelFileDelete } = await load();
  const owner = { type: 'checklist', id: list } as const;
  let end = (_isOut: boolean) => {};
  const saved = new Promise<boolean>((resolve) => (end = resolve));
  await scheduleFileDelete(other, { owner });
  await scheduleFileDelete(url, { owner, saved });
  await phone.server.control.trouble({ path: `/api/checklists/${list}/detail`, times: 1, delay: 400 });
  await vi.advanceTimersByTimeAsync(5100);
  end(true);
  await vi.advanceTimersByTimeAsync(2500);
  await vi.waitFor(async () => expect(await fileCount()).toBe(1));
  await vi.advanceTimersByTimeAsync(1500);
  await cancelFileDelete(url);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await fileCount()).toBe(1);
});

/** Removes photos, which another phone then saves again: it has read the list meanwhile, which still shows each item's files. */
async function removeHere(images: string[]) {
  const { scheduleFileDelete } = await load();
  await setImages(images);
  const options = { owner: { type: 'checklist', id: list }, saved: setImages([]).then(() => true) } as const;
  await Promise.all(images.map((url) => scheduleFileDelete(url, options)));
  await options.saved;
  const other = await phone.server.signIn('anna@example.com');
  const items = [{ _id: item, text: 'Tent', images }, { text: 'Map' }];
  await other.put('/api/checklists', { id: list, items });
}

test('a removed photo that somebody else has saved again goes all the same, unless it was brought back here', async () => {
  const [gone, kept] = [await upload(), await upload()];
  const { cancelFileDelete } = await load();
  await removeHere([gone, kept]);
  await cancelFileDelete(kept);
  // What is added here just as the photo goes stays too.
  let added: string | undefined;
  const { fetch } = device;
  device.fetch = async (url, init) => {
    const answer = await fetch(url, init);
    if (!url.includes('/detail') || device.fetch === fetch) return answer;
    device.fetch = fetch;
    const { items: known = [] } = await phone.app.api.getChecklist(list);
    await phone.server.control.trouble({ path: '/api/checklists', method: 'PUT', delay: 300, times: 1 });
    const lamp = { text: 'Lamp', localKey: 'lamp' } as never;
    void phone.app.api.updateChecklist(list, { items: [...known, lamp] }).then((answer) => {
      added = answer.items?.at(-1)?._id;
    });
    return answer;
  };
  await vi.advanceTimersByTimeAsync(5000);
  await vi.advanceTimersByTimeAsync(10_000);
  await vi.waitFor(async () => expect(await fileCount()).toBe(1));
  expect((await phone.app.api.getChecklist(list)).items).toMatchObject([
    { text: 'Tent', images: [kept] },
    { text: 'Map' },
    { _id: added, text: 'Lamp' },
  ]);
});

test('an item that waits for a connection while a photo goes is added once', async () => {
  await removeHere([await upload()]);
  const made: unknown[] = [];
  phone.app.subscribeItemIds((_, ids) => void made.push(ids.get('lamp')));
  const { fetch } = device;
  let lost = 0;
  device.fetch = async (url, init) => {
    if (init?.method === 'PUT' && lost < 4) {
      lost += 1;
      throw new TypeError('Network request failed');
    }
    const answer = await fetch(url, init);
    if (url.includes('/detail') && lost === 0) {
      const { items = [] } = await phone.app.api.getChecklist(list);
      void phone.app.api.updateChecklist(list, {
        items: [...items, { text: 'Lamp', localKey: 'lamp' } as never],
      });
    }
    return answer;
  };
  for (let tries = 0; tries < 12; tries += 1) await vi.advanceTimersByTimeAsync(5000);
  await vi.waitFor(async () => expect(await fileCount()).toBe(0));
  const { items } = await phone.app.api.getChecklist(list);
  expect(items?.map(({ _id, text }) => [text, made.includes(_id)])).toEqual([
    ['Tent', false],
    ['Map', false],
    ['Lamp', true],
  ]);
});
