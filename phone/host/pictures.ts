import { randomUUID } from 'node:crypto';
import type { createFiles } from './files.ts';

type Files = ReturnType<typeof createFiles>;

const answerOf = (granted: boolean) => ({ granted, status: granted ? 'granted' : 'denied' });

/** What the person does in the gallery and the camera. A picture is a text here, such as `Cat 4000x3000`. */
export const createAlbum = () => ({
  /** The pictures of each visit to come. None: the person changes their mind. */
  visits: [] as string[][],
  mayTakePhotos: true,
  /** What the app has saved there. */
  saved: [] as string[],
});

export type Album = ReturnType<typeof createAlbum>;

function sizeOf(picture: string) {
  const [, name, width, height] = /^(.+) (\d+)x(\d+)$/.exec(picture) ?? [];
  if (!name) throw new Error('Loading bitmap failed');
  return { name, width: Number(width), height: Number(height) };
}

/** The size of a picture that the app shows. */
export const measurePicture = async (files: Files, uri: string) =>
  sizeOf(uri.startsWith('data:') ? atob(uri.split(',')[1]!) : String(files.read(uri)));

type Asked = { base64: boolean; allowsEditing: boolean; aspect?: [number, number] };

/** `visit` is over when the person is back from another app. */
export const pickerModule = (files: Files, album: Album, visit: () => Promise<void>) => {
  const answer = async ({ base64, allowsEditing, aspect }: Asked) => {
    const chosen = album.visits.shift() ?? [];
    await visit();
    if (chosen.length === 0) return { canceled: true, assets: null };
    const assets = chosen.map((picture) => {
      const { name, ...size } = sizeOf(picture);
      const side = Math.min(size.width, size.height);
      const { width, height } = allowsEditing && aspect ? { width: side, height: side } : size;
      const content = `${name} ${width}x${height}`;
      const uri = `file:///cache/ImagePicker/${randomUUID()}.jpeg`;
      files.write(uri, content);
      const kind = {
        type: 'image',
        mimeType: 'image/jpeg',
        fileName: `${name}.jpg`,
        fileSize: content.length,
      };
      return { ...kind, uri, width, height, base64: base64 ? btoa(content) : null, exif: null };
    });
    return { canceled: false, assets };
  };
  return {
    requestCameraPermissionsAsync: async () => answerOf(album.mayTakePhotos),
    // Phones of today ask for none.
    requestMediaLibraryPermissionsAsync: async () => answerOf(true),
    launchImageLibraryAsync: answer,
    /** Where no visit is to come, this is the camera of a weak phone: the app never hears of its photo. */
    launchCameraAsync(asked: Asked) {
      if (album.visits.length > 0) return answer(asked);
      files.write('file:///cache/ImagePicker/1.jpeg', 'Camera 4000x3000');
      return new Promise(() => {});
    },
  };
};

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

type Size = { width?: number; height?: number };

/** Crops and resizes pictures. */
export const pictureEditorModule = (files: Files) => ({
  manipulate(uri: string) {
    const edits: Size[] = [];
    return {
      crop: (area: Size) => void edits.push(area),
      resize: (size: Size) => void edits.push(size),
      async renderAsync() {
        const { name, ...size } = await measurePicture(files, uri);
        const { width, height } = edits.reduce<Required<Size>>((before, edit) => {
          const factor = (edit.width ?? 0) / before.width || (edit.height ?? 0) / before.height;
          const round = (side: number) => Math.round(side * factor);
          return { width: edit.width ?? round(before.width), height: edit.height ?? round(before.height) };
        }, size);
        const content = `${name} ${width}x${height}`;
        return {
          async saveAsync({ base64 }: { base64?: boolean }) {
            const saved = `file:///cache/ImageManipulator/${randomUUID()}.jpg`;
            files.write(saved, content);
            return { uri: saved, width, height, base64: base64 ? btoa(content) : null };
          },
          release() {},
        };
      },
      release() {},
    };
  },
});
