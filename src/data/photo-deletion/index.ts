export {
  cancelFileDelete,
  IMAGE_UNDO_MS,
  isPhotoLeaving,
  loadPhotoDeletions,
  scheduleFileDelete,
  watchPhotoDeletions,
} from './deletions';
export { insertAt, serverFileIdOf } from './file-id';
export type { PhotoOwner } from './record-copy';
