import type { createFiles } from './files.ts';

type Files = ReturnType<typeof createFiles>;

const permission = async () => ({ granted: true, status: 'granted' });
const refusal = async () => ({ granted: false, status: 'denied' });

/** The camera of a weak phone: it takes a photo, but the app never hears of it. The gallery is closed to it. */
export const cameraModule = (files: Files) => ({
  requestCameraPermissionsAsync: permission,
  requestMediaLibraryPermissionsAsync: refusal,
  launchCameraAsync() {
    files.write('file:///cache/ImagePicker/1.jpeg', 'photo');
    return new Promise(() => {});
  },
});

/** Saves each picture as it is. */
export const pictureEditorModule = (files: Files) => ({
  manipulate: (uri: string) => ({
    renderAsync: async () => ({
      async saveAsync() {
        const saved = `${uri}.saved.jpeg`;
        files.write(saved, files.read(uri).toString());
        return { uri: saved, width: 4, height: 3, base64: '' };
      },
      release() {},
    }),
    release() {},
  }),
});
