import type { createFiles } from './files.ts';

type Files = ReturnType<typeof createFiles>;

const permission = async () => ({ granted: true, status: 'granted' });

/** The camera of a weak phone: it takes a photo, but the app never hears of it. The gallery can't read its photos. */
export const cameraModule = (files: Files) => ({
  requestCameraPermissionsAsync: permission,
  requestMediaLibraryPermissionsAsync: permission,
  async launchImageLibraryAsync() {
    throw new Error('Loading bitmap failed');
  },
  launchCameraAsync() {
    files.write('file:///cache/ImagePicker/1.jpeg', 'photo');
    return new Promise(() => {});
  },
});

type Wanted = { type: string[]; copyToCacheDirectory: boolean };

/** One document, of another app that has to download it. Meanwhile, a copy would hold up all that the phone draws. */
export const documentModule = (files: Files) => ({
  async getDocumentAsync({ type, copyToCacheDirectory }: Wanted) {
    if (copyToCacheDirectory) throw new Error("The app isn't responding.");
    const mimeType = 'text/comma-separated-values';
    if (!type.includes(mimeType)) return { canceled: true, assets: null };
    const uri = 'content://com.example.drive/document/acc%3D1%3Bdoc%3D2%2F3';
    files.write(uri, 'flour,12');
    return { canceled: false, assets: [{ uri, name: 'Prices.csv', mimeType, size: 8 }] };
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
