import { useEffect, useEffectEvent } from 'react';
import { photoLeftFor, takePhotoFor } from '@/data/photo-taking';
import type { State } from '@/data/state';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import { chooseDocument } from '@/platform/files/document-picker';
import { editImage } from '@/platform/pictures/image-editor';
import { allowCamera, allowGallery, chooseImages, type PickedImage } from '@/platform/pictures/image-picker';
import { useAppAlert, useFailureAlert } from '@/ui/feedback';
import { FILE_TOO_LARGE, forgetAttachment, stageSupportAttachment } from './draft-store';
import { ACCEPTED_TYPES, acceptedType, MOST_ATTACHMENTS, type RequestForm } from './request-form';

const QUALITY = 0.75;
/** As it is: it becomes smaller when it is added. */
const PHOTO = { quality: 1 };
const PLACE = 'support';

/** Adds pictures and documents to a request. */
export function useAttachments(form: State<RequestForm>) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const tellFailure = useFailureAlert();
  const failureTitle = t('support.attachmentFailedTitle');

  async function add(source: Parameters<typeof stageSupportAttachment>[0]) {
    const attachment = await stageSupportAttachment(source);
    if (form.get().attachments.length >= MOST_ATTACHMENTS) return forgetAttachment(attachment);
    form.set(({ attachments }) => ({ attachments: [...attachments, attachment] }));
  }

  /** Wraps `attach`: if it fails, an alert says why. */
  const explaining = (attach: () => Promise<void>) => async () => {
    try {
      await attach();
    } catch (error) {
      if ((error as Error).message === FILE_TOO_LARGE) showAlert(failureTitle, t('userErrors.tooLarge'));
      else tellFailure(failureTitle, error, t('support.attachmentFailedMessage'));
    }
  };

  /** Written anew, a photo is a JPEG, and no longer tells where it was taken. */
  async function addPhoto(picked: PickedImage) {
    const { uri } = await editImage(picked.uri, { quality: QUALITY });
    await add({ uri, name: picked.fileName || `image-${now()}.jpg`, type: 'image/jpeg' });
  }

  const takeLeftPhoto = useEffectEvent(
    explaining(async () => {
      const photo = await photoLeftFor(PLACE, PHOTO);
      if (photo) await addPhoto(photo);
    }),
  );
  useEffect(() => void takeLeftPhoto(), []);

  const addImage = (from: 'camera' | 'gallery') =>
    explaining(async () => {
      const isAllowed = await (from === 'camera' ? allowCamera() : allowGallery());
      if (!isAllowed) return showAlert(t('support.permissionTitle'), t('support.permissionMessage'));
      const picture =
        from === 'camera' ? await takePhotoFor(PLACE, PHOTO) : (await chooseImages(1, PHOTO))[0];
      if (picture?.uri) await addPhoto(picture);
    });

  return {
    takePicture: addImage('camera'),
    addPicture: addImage('gallery'),
    addFile: explaining(async () => {
      const file = await chooseDocument(ACCEPTED_TYPES);
      if (!file) return;
      const type = acceptedType(file.name, file.mimeType);
      if (type) await add({ ...file, type });
      else showAlert(failureTitle, t('support.unsupportedFile'));
    }),
    remove(uri: string) {
      const removed = form.get().attachments.filter((file) => file.uri === uri);
      form.set(({ attachments }) => ({ attachments: attachments.filter((file) => file.uri !== uri) }));
      for (const file of removed) void forgetAttachment(file);
    },
  };
}
