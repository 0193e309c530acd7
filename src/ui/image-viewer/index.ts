export { ImageViewer, type ImageViewerProps } from './ImageViewer';
export { saveImageToGallery } from './save-image';
export { showImageUndoToast } from './undo-toast';
