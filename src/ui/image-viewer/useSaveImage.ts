import { useState } from 'react';
import { codeOf } from '@/data/failure';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '../feedback';
import { hapticFeedback } from '../widgets';
import { PERMISSION_DENIED, saveImageToGallery } from './save-image';

/** Saves an image to the gallery, one at a time, and tells how it went. */
export function useSaveImage(url: string | null | undefined, token: string | null | undefined) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const showToast = useAppToast();
  const [isSaving, setIsSaving] = useState(false);

  const save = async () => {
    if (!url || isSaving) return;
    hapticFeedback.light();
    setIsSaving(true);
    try {
      await saveImageToGallery(url, token);
      hapticFeedback.success();
      showToast(t('imageViewer.saved'));
    } catch (error) {
      if (codeOf(error) === PERMISSION_DENIED) {
        showAlert(t('imageViewer.permissionTitle'), t('imageViewer.permissionMessage'));
      } else {
        console.warn('Görsel kaydedilemedi:', (error as Error).message);
        showAlert(t('imageViewer.errorTitle'), t('imageViewer.downloadFailed'));
      }
    }
    setIsSaving(false);
  };

  return { isSaving, save };
}
