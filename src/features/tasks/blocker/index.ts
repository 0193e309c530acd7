export { BlockerModal } from './BlockerModal';
