import { IMAGE_UNDO_MS } from '@/data/photo-deletion';
import type { useAppToast } from '../feedback';

type ShowToast = ReturnType<typeof useAppToast>;

/**
 * Says that a photo was removed, and brings it back for as long as its file waits. Returns a function that takes
 * the offer away.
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
