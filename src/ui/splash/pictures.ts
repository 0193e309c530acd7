import { Image } from 'expo-image';

const background: number = require('../../../assets/splash-bg.png');
const logo: number = require('../../../assets/logo-splash.png');

export const splashPictures = { background, logo, backgroundSize: { width: 941, height: 1672 } };

const load = (picture: number): Promise<boolean> =>
  Image.loadAsync(picture).then(
    () => true,
    () => false,
  );

/** Loads both pictures into the image cache. One that fails counts as done. */
export const preloadSplashImages = (): Promise<boolean[]> => Promise.all([load(background), load(logo)]);
