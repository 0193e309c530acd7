import { beforeEach, expect, test, vi } from 'vitest';
import { imageFiles } from '@/platform/pictures/image-editor.node';
import { gallery, type PickedImage } from '@/platform/pictures/image-picker.node';
import { cropAsset } from './crop-asset';
import { cutArea, dragCorner, fitImage, moveBox, seenSize } from './crop-geometry';
import { pickImages } from './pick-images';

// A 3000 × 4000 photo in a 300 × 600 stage: a tenth of its size, 100 from the top.
const photo = { width: 3000, height: 4000 };
const frame = fitImage({ width: 300, height: 600 }, photo);
const whole = { left: 0, top: 100, right: 300, bottom: 500 };

beforeEach(() => {
  imageFiles.clear();
  Object.assign(gallery, { images: [], asked: [] });
  vi.spyOn(console, 'warn').mockReset().mockReturnValue(undefined);
});

test('the image lies whole and centred in the stage', () => {
  expect(frame).toEqual({ ...whole, width: 300, height: 400, scale: 0.1 });
});

test('the size told by the file wins over a picked size that lies on its side', () => {
  expect(seenSize({ width: 4000, height: 3000 }, photo)).toEqual(photo);
  expect(seenSize({ width: 4000, height: 3000 }, null)).toEqual({ width: 4000, height: 3000 });
  expect(seenSize({ width: 0, height: 3000 }, null)).toBeNull();
});

test.each([
  ['topLeft', 50, 30, { ...whole, left: 50, top: 130 }],
  ['topRight', -50, 30, { ...whole, right: 250, top: 130 }],
  ['bottomLeft', 50, -30, { ...whole, left: 50, bottom: 470 }],
  ['bottomRight', 80, 80, whole],
  ['bottomRight', -900, -900, { ...whole, right: 64, bottom: 164 }],
  ['topLeft', 900, 900, { ...whole, left: 236, top: 436 }],
] as const)('dragging %s by (%i, %i)', (corner, dx, dy, expected) => {
  expect(dragCorner(corner, whole, whole, frame, dx, dy)).toEqual(expected);
});

test('a moved box keeps its size and stays inside; its cut ends at the image’s edge', () => {
  const box = moveBox({ left: 10, top: 110, right: 110, bottom: 210 }, frame, 999, -999);
  expect(box).toEqual({ left: 200, top: 100, right: 300, bottom: 200 });
  expect(cutArea(box, frame, photo)).toEqual({ x: 2000, y: 0, width: 1000, height: 1000 });
});

test('a narrow image is never cut past its own pixels', () => {
  const strip = { width: 100, height: 6000 };
  const narrow = fitImage({ width: 300, height: 600 }, strip);
  const box = dragCorner('topLeft', narrow, narrow, narrow, 5, 300);
  expect(cutArea(box, narrow, strip)).toEqual({ x: 0, y: 3000, width: 100, height: 3000 });
});

test('a crop keeps the record’s other fields; an untouched box and a failed cut give the record back', async () => {
  const asset: PickedImage = { uri: 'file:a.jpg', ...photo, base64: 'YQ==', assetId: '7' };
  const half = { ...whole, right: 150 };
  expect(await cropAsset(asset, frame, photo, half)).toBe(asset);
  expect(console.warn).toHaveBeenCalledWith('Görsel kırpılamadı:', expect.any(String));

  imageFiles.set(asset.uri, photo);
  expect(await cropAsset(asset, frame, photo, { ...whole, left: 2, bottom: 498 })).toBe(asset);
  const cut = await cropAsset(asset, frame, photo, half);
  expect(cut).toMatchObject({ width: 1500, height: 4000, base64: 'c2F2ZWQ=', assetId: '7' });
  expect(cut.uri).not.toBe(asset.uri);
  const { base64: _, ...plain } = asset;
  expect(await cropAsset(plain as PickedImage, frame, photo, half)).not.toHaveProperty('base64');
});

test('only a single image is cropped, and cancelling its crop picks nothing', async () => {
  const [a, b] = [{ uri: 'a' }, { uri: 'b' }];
  const crop = vi.fn(async (asset) => ({ ...asset, uri: 'cropped' }));

  expect(await pickImages({ limit: 0 }, crop)).toEqual([]);
  expect(gallery.asked).toEqual([]);

  gallery.images = [a, b];
  expect(await pickImages({ limit: 5, quality: 0.6 }, crop)).toEqual([a, b]);
  expect(gallery.asked).toEqual([{ limit: 3, options: { quality: 0.6 } }]);
  expect(crop).not.toHaveBeenCalled();

  gallery.images = [a, { uri: '', width: 3 }];
  expect(await pickImages({}, crop)).toEqual([{ uri: 'cropped' }]);
  expect(console.warn).toHaveBeenCalledWith('Galeriden adressiz görsel döndü:', [['uri', 'width']]);
  expect(await pickImages({}, async () => null)).toEqual([]);
});
