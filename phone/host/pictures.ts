import type { createFiles } from './files.ts';

const permission = async () => ({ granted: true, status: 'granted' });

/** The camera of a weak phone: it takes a photo, but the app never hears of it. */
export const cameraModule = (files: ReturnType<typeof createFiles>) => ({
  requestCameraPermissionsAsync: permission,
  launchCameraAsync() {
    files.write('file:///cache/ImagePicker/1.jpeg', 'photo');
    return new Promise(() => {});
  },
});

/** Leaves each picture as it is. */
export const pictureEditorModule = {
  manipulate: (uri: string) => ({
    renderAsync: async () => ({
      saveAsync: async () => ({ uri, width: 4, height: 3, base64: '' }),
      release() {},
    }),
    release() {},
  }),
};
