export { ComingHomeScreen } from './ComingHomeScreen';
export { ComingProfileScreen } from './ComingProfileScreen';
export { ComingScreen } from './ComingScreen';
