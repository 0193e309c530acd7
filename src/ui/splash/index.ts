export { AppSplash } from './AppSplash';
export { preloadSplashImages } from './pictures';
