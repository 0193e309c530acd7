import { requestPermissionsAsync, saveToLibraryAsync } from 'expo-media-library/legacy';

const WRITE_ONLY = true;

/** Asks for leave to add images, where the phone wants that; never to see those already there. */
export const allowSavingToGallery = async (): Promise<boolean> =>
  (await requestPermissionsAsync(WRITE_ONLY)).granted;

export const saveToGallery = (fileUri: string): Promise<void> => saveToLibraryAsync(fileUri);
