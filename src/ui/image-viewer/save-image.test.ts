import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { cacheFiles } from '@/platform/files/cache-files.node';
import { galleryAccess, savedContents, savedImages } from '@/platform/pictures/gallery.node';
import { API_URL } from '@/platform/settings';
import { saveImageToGallery } from './save-image';

const PIXEL = 'iVBORw0KGgo=';
let seen: { url: string; authorization: string | null }[];

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: 1000 });
  savedImages.length = 0;
  seen = [];
  device.fetch = async (url, init) => {
    seen.push({ url, authorization: new Headers(init.headers).get('Authorization') });
    return new Response('picture', { status: url.includes('gone') ? 404 : 200 });
  };
});

test.each([
  ['an inline PNG', `data:image/PNG;base64,${PIXEL}`, /tenvolis-\d+\.png$/],
  ['an inline drawing', `data:image/svg+xml;base64,${PIXEL}`, /tenvolis-\d+\.jpg$/],
  ['a file', 'file:///photos/a.webp', /photos\/a\.webp$/],
  ['a remote one', 'https://example.com/a.JPEG?w=1', /tenvolis-\d+\.JPEG$/],
  ['one without an ending', `${API_URL}/api/files/1`, /tenvolis-\d+\.jpg$/],
])('%s is saved', async (_, url, file) => {
  await saveImageToGallery(url, 'secret');
  expect(savedImages).toEqual([expect.stringMatching(file)]);
});

test('the bytes of an inline image are kept', async () => {
  await saveImageToGallery(`data:image/png;base64,${PIXEL}`);
  expect(savedContents.get(savedImages[0]!)?.toString('base64')).toBe(PIXEL);
});

test('images saved at once have files of their own, which are gone afterwards', async () => {
  await Promise.all([1, 2].map((id) => saveImageToGallery(`https://example.com/${id}`)));
  expect(new Set(savedImages).size).toBe(2);
  expect(cacheFiles.size).toBe(0);
});

test('only our own server sees the token', async () => {
  await saveImageToGallery(`${API_URL}/api/files/1`, 'secret');
  await saveImageToGallery(`${API_URL}.example.com/a.png`, 'secret');
  expect(seen.map(({ authorization }) => authorization)).toEqual(['Bearer secret', null]);
});

test('neither a refused download nor a refused permission adds anything', async () => {
  await expect(saveImageToGallery('https://example.com/gone.png')).rejects.toThrow();
  galleryAccess.allowed = false;
  await expect(saveImageToGallery(`data:image/png;base64,${PIXEL}`)).rejects.toMatchObject({
    code: 'MEDIA_PERMISSION_DENIED',
  });
  expect(savedImages).toEqual([]);
});
