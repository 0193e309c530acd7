import { IMAGE_UNDO_MS } from '@/data/photo-deletion';
import type { useAppToast } from '../feedback';

type ShowToast = ReturnType<typeof useAppToast>;

/**
 * Says that a photo was removed, and offers to undo it until its file is deleted. Returns a
 * function that hides the offer.
 */
export const showImageUndoToast = (
  toast: ShowToast,
  t: (key: 'imageViewer.deleted' | 'imageViewer.undo') => string,
  onUndo: () => void,
): (() => void) =>
  toast(t('imageViewer.deleted'), '', {
    icon: 'trash-outline',
    actionLabel: t('imageViewer.undo'),
    onPress: onUndo,
    duration: IMAGE_UNDO_MS,
  });
