import { requestPermissionsAsync, saveToLibraryAsync } from 'expo-media-library/legacy';

const WRITE_ONLY = true;

/** Asks for permission to add images, if the phone requires it, but never to read existing ones. */
export const allowSavingToGallery = async (): Promise<boolean> =>
  (await requestPermissionsAsync(WRITE_ONLY)).granted;

export const saveToGallery = (fileUri: string): Promise<void> => saveToLibraryAsync(fileUri);
