import { useState } from 'react';
import { codeOf } from '@/data/connection/failure';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '../feedback';
import { hapticFeedback } from '../widgets';
import { PERMISSION_DENIED, saveImageToGallery } from './save-image';

/** Texts that replace the viewer's own. `prefix` begins the names of the saved files. */
export type SavingTexts = Record<
  'saved' | 'permissionTitle' | 'permissionMessage' | 'errorTitle' | 'downloadFailed',
  string
> & { prefix?: string };

/** Saves an image to the gallery, one at a time, and tells how it went. */
export function useSaveImage(
  url: string | null | undefined,
  token: string | null | undefined,
  texts?: SavingTexts,
) {
  const { t } = useTranslation();
  const say = (key: Exclude<keyof SavingTexts, 'prefix'>) => texts?.[key] ?? t(`imageViewer.${key}`);
  const showAlert = useAppAlert();
  const showToast = useAppToast();
  const [isSaving, setIsSaving] = useState(false);

  const save = async () => {
    if (!url || isSaving) return;
    hapticFeedback.light();
    setIsSaving(true);
    try {
      await saveImageToGallery(url, token, texts?.prefix);
      hapticFeedback.success();
      showToast(say('saved'));
    } catch (error) {
      if (codeOf(error) === PERMISSION_DENIED) {
        showAlert(say('permissionTitle'), say('permissionMessage'));
      } else {
        console.warn('Görsel kaydedilemedi:', (error as Error).message);
        showAlert(say('errorTitle'), say('downloadFailed'));
      }
    }
    setIsSaving(false);
  };

  return { isSaving, save };
}
