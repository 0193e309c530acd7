import * as ImagePicker from 'expo-image-picker';
import { stayForAnswer } from '../app-state';

/** An image as the gallery or the camera gives it, with whatever else the device tells about it. */
export type PickedImage = {
  uri: string;
  width?: number;
  height?: number;
  base64?: string | null;
  fileName?: string | null;
  fileSize?: number;
  mimeType?: string;
  [field: string]: unknown;
};

export type PickOptions = {
  /** JPEG quality, from 0 to 1. */
  quality?: number;
  base64?: boolean;
  allowsEditing?: boolean;
  aspect?: [number, number];
};

const answered = (result: ImagePicker.ImagePickerResult): PickedImage[] =>
  result.canceled ? [] : (result.assets as PickedImage[]);

/** Asks for access to the gallery, unless the user has decided before. */
export const allowGallery = async (): Promise<boolean> =>
  (await ImagePicker.requestMediaLibraryPermissionsAsync()).granted;

export const allowCamera = async (): Promise<boolean> =>
  (await ImagePicker.requestCameraPermissionsAsync()).granted;

/** Lets the user choose up to `limit` images; none when they change their mind. */
export async function chooseImages(limit: number, options: PickOptions = {}): Promise<PickedImage[]> {
  stayForAnswer();
  return answered(
    await ImagePicker.launchImageLibraryAsync({
      mediaTypes: ['images'],
      allowsMultipleSelection: limit > 1,
      selectionLimit: limit,
      ...options,
    }),
  );
}

/** Lets the user take a photo; null when they change their mind. */
export async function takePhoto(options: PickOptions = {}): Promise<PickedImage | null> {
  stayForAnswer();
  return answered(await ImagePicker.launchCameraAsync({ mediaTypes: ['images'], ...options }))[0] ?? null;
}
