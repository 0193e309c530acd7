/*
 * Plays through a phone that ends the app while the camera is open, and checks what the next
 * starts make of it. One user takes a photo, the app restarts, another user signs in and out, and
 * the first one returns. The photo has to survive all that in device storage, then be handed out a
 * single time.
 */
import { expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { startPhone } from './testing/phone';

const [ADA, BO] = ['ada@example.org', 'bo@example.org'];
const options = { quality: 0.4 };
const stored = () => [...device.keyValues].filter(([key]) => key.includes('unsent')).join();

test('A photo that was taken while the phone ended the app is there for its user, at its place, once', async () => {
  const phone = await startPhone({ people: [{ email: ADA }, { email: BO }] });
  await phone.signIn(ADA);
  /** The app's modules are loaded anew with each start. `photo` is the oldest that the camera has left. */
  const start = async (photo: string) => {
    await phone.restart();
    const { gallery } = await import('@/platform/pictures/image-picker.node');
    const { cameraFiles } = await import('@/platform/pictures/camera-files.node');
    const { cacheFiles } = await import('@/platform/files/cache-files.node');
    const { imageFiles } = await import('@/platform/pictures/image-editor.node');
    cameraFiles.photo = photo;
    // The index serves as the width, so ada.jpg gets 1 and bo.jpg gets 2. The width of an edited
    // photo thus tells which file it came from.
    for (const [width, name] of ['', 'ada.jpg', 'bo.jpg'].entries()) {
      cacheFiles.set(name, Buffer.from(name));
      imageFiles.set(name, { width, height: 3 });
    }
    const app = await import('./photo-taking');
    await app.findLeftPhoto();
    return { gallery, cacheFiles, ...app };
  };
  const before = await start('ada.jpg');
  before.gallery.images = [{ uri: 'photo.jpg' }];
  expect(await before.takePhotoFor('task:1', options)).toEqual({ uri: 'photo.jpg' });
  expect(await before.photoLeftFor('task:1', options)).toBeNull();
  before.gallery.cameraEndsApp = true;
  // Not awaited, because only the record that is set before the camera opens matters here. The
  // next line waits until it reaches storage.
  void before.takePhotoFor('task:1', options);
  await vi.waitFor(() => expect(stored()).toContain('task:1'));

  const after = await start('ada.jpg');
  await vi.waitFor(() => expect(stored()).toContain('ada.jpg'));
  // Asking for another place returns before the record is deleted, so the photo still waits for
  // task:1.
  expect(await after.photoLeftFor('task:2', options)).toBeNull();
  await phone.signOut();
  await phone.signIn(BO);
  expect(await after.photoLeftFor('task:1', options)).toBeNull();
  await phone.signOut();
  await phone.signIn(ADA);
  // The camera now offers bo.jpg, yet width 1 is expected: findLeftPhoto prefers the file name it
  // has already stored.
  const later = await start('bo.jpg');
  expect(await later.photoLeftFor('task:1', options)).toMatchObject({ width: 1 });
  expect(await later.photoLeftFor('task:1', options)).toBeNull();
  expect([...later.cacheFiles.keys()]).not.toContain('ada.jpg');
});
