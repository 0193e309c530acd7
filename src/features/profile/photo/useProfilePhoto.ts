import { useState } from 'react';
import { api } from '@/data/api';
import { type TextKey, useTranslation } from '@/i18n';
import { allowGallery, chooseImages } from '@/platform/pictures/image-picker';
import { useAppAlert, useFailureAlert } from '@/ui/feedback';
import type { ProfileStore, UserProfile } from '../overview/profile-store';
import { uploadPhoto } from './upload-photo';

/** Chooses, shows and removes the profile photo. */
export function useProfilePhoto(store: ProfileStore, profile: UserProfile | null) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const tellFailure = useFailureAlert();
  const [isBusy, setIsBusy] = useState(false);
  const [isPreviewOpen, setIsPreviewOpen] = useState(false);

  /** `work` returns the photo's new path, "" for none. `run` returns whether that worked. */
  async function run(failureKey: TextKey, work: () => Promise<string>): Promise<boolean> {
    setIsBusy(true);
    try {
      store.change({ avatarUrl: await work() });
      return true;
    } catch (error) {
      tellFailure(t(failureKey), error);
      return false;
    } finally {
      setIsBusy(false);
    }
  }

  async function chooseAvatar() {
    if (isBusy || !profile) return;
    if (!(await allowGallery())) {
      showAlert(t('profile.alerts.photoPermissionTitle'), t('profile.alerts.photoPermissionMessage'));
      return;
    }
    const [picture] = await chooseImages(1, { allowsEditing: true, aspect: [1, 1], quality: 0.8 });
    if (!picture?.uri) return;
    await run('profile.errors.photoUploadFailed', () =>
      uploadPhoto(picture.uri, profile.email, {
        noData: t('profile.errors.photoDataFailed'),
        noAddress: t('profile.errors.fileAddressFailed'),
      }),
    );
  }

  async function removeAvatar() {
    if (isBusy || !profile?.avatarUrl) return;
    const isGone = await run('profile.errors.photoRemoveFailed', async () => {
      await api.updateProfile({ avatarUrl: '' });
      return '';
    });
    if (isGone) setIsPreviewOpen(false);
  }

  return {
    isBusy,
    isPreviewOpen,
    chooseAvatar,
    removeAvatar,
    openPreview: () => setIsPreviewOpen(true),
    closePreview: () => setIsPreviewOpen(false),
  };
}

export type ProfilePhoto = ReturnType<typeof useProfilePhoto>;
