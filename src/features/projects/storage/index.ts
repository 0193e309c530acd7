export { ArchiveScreen } from './ArchiveScreen';
export { TrashScreen } from './TrashScreen';
