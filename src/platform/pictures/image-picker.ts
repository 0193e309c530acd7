import * as ImagePicker from 'expo-image-picker';
import { Platform } from 'react-native';
import { stayForAnswer } from '../app-state';

/** An image as the gallery or the camera gives it, with whatever else the device tells about it. */
export type PickedImage = {
  uri: string;
  width?: number;
  height?: number;
  /** The picture as JPEG, if it was asked for. Browsers don't give it: `editImage` does. */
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

/** A browser ignores the quality, and gives the whole file. */
const givesWholeFiles = Platform.OS === 'web';

const asked = ({ base64 = false, ...options }: PickOptions): ImagePicker.ImagePickerOptions => ({
  mediaTypes: ['images'],
  ...options,
  base64: base64 && !givesWholeFiles,
});

/** Stands for a picture that the device has offered, but can't give: whoever reads it tells the user. */
const NO_PICTURE = { assets: [{ uri: 'data:,' }] };

async function answered(asking: Promise<ImagePicker.ImagePickerResult>): Promise<PickedImage[]> {
  const { assets } = await asking.catch(() => NO_PICTURE);
  return (assets ?? []) as PickedImage[];
}

/** Asks for access to the gallery, unless the user has decided before. */
export const allowGallery = async (): Promise<boolean> =>
  (await ImagePicker.requestMediaLibraryPermissionsAsync()).granted;

export const allowCamera = async (): Promise<boolean> =>
  (await ImagePicker.requestCameraPermissionsAsync()).granted;

/** Lets the user choose up to `limit` images; none when they change their mind. */
export async function chooseImages(limit: number, options: PickOptions = {}): Promise<PickedImage[]> {
  stayForAnswer();
  return answered(
    ImagePicker.launchImageLibraryAsync({
      ...asked(options),
      allowsMultipleSelection: limit > 1,
      selectionLimit: limit,
    }),
  );
}

/** Lets the user take a photo; null when they change their mind. */
export async function takePhoto(options: PickOptions = {}): Promise<PickedImage | null> {
  stayForAnswer();
  return (await answered(ImagePicker.launchCameraAsync(asked(options))))[0] ?? null;
}
