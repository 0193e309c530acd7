export { AssignedScreen } from './AssignedScreen';
