import { beforeEach, expect, test } from 'vitest';
import { device } from '@/platform/device.node';
import { cacheFiles } from '@/platform/files/cache-files.node';
import { folder } from '@/platform/files/save-to-folder.node';
import { saveFile } from './save-file';

const answers: Record<string, Response> = {};

beforeEach(() => {
  folder.files.clear();
  folder.isChosen = true;
  answers.one = new Response('1');
  answers.two = new Response('2');
  answers.gone = new Response('<h1>Not found</h1>', { status: 404 });
  device.fetch = async (url) => answers[url.split('/').at(-1)!]!;
});

const save = (id: string, name: string) => saveFile({ url: `https://example.org/${id}`, name, type: '' });

test('Files saved at once get their own content, and leave nothing behind', async () => {
  expect(await Promise.all([save('one', 'a.pdf'), save('two', 'b.pdf')])).toEqual([true, true]);
  const saved = [...folder.files.values()].map(({ name, type, base64 }) => [name, type, atob(base64)]);
  expect(saved).toEqual([
    ['a.pdf', 'application/octet-stream', '1'],
    ['b.pdf', 'application/octet-stream', '2'],
  ]);
  expect(cacheFiles.size).toBe(0);
});

test('An error page is never saved, and nothing without a folder', async () => {
  await expect(save('gone', 'a.pdf')).rejects.toThrow();
  folder.isChosen = false;
  expect(await save('one', 'a.pdf')).toBe(false);
  expect(folder.files.size + cacheFiles.size).toBe(0);
});
