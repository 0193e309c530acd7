export { ComingHomeScreen } from './ComingHomeScreen';
export { ComingScreen } from './ComingScreen';
