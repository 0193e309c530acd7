import { ImageViewer, type ImageViewerProps } from '@/ui/image-viewer';

/** Shows one photo of a list on the whole screen. */
export const ChecklistImageLightbox = (props: ImageViewerProps) => <ImageViewer {...props} />;
