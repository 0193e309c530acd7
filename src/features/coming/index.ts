export { ComingProfileScreen } from './ComingProfileScreen';
export { ComingScreen } from './ComingScreen';
