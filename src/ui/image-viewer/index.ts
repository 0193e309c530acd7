export { ImageViewer, type ImageViewerProps } from './ImageViewer';
export { saveImageToGallery } from './save-image';
