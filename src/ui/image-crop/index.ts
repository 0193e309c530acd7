export { ImageCropProvider, useImageCrop, usePickImages } from './ImageCropProvider';
export { MAX_PICKED_IMAGES } from './pick-images';
