import { ImageViewer, type ImageViewerProps } from '@/ui/image-viewer';

export const ChecklistImageLightbox = (props: ImageViewerProps) => <ImageViewer {...props} />;
