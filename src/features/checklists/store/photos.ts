import { api } from '@/data/api';
import { noConnection } from '@/data/connection/exchange';
import { resolveFileUrl } from '@/data/files/file-references';
import { photoData } from '@/data/files/photo-upload';
import { serverIdOf } from '@/data/offline';
import { cancelFileDelete, insertAt, scheduleFileDelete } from '@/data/photo-deletion';
import type { Id } from '@/data/records';
import type { PickedImage } from '@/platform/pictures/image-picker';
import { MAX_ITEM_IMAGES } from '../rules/item';
import { changeImages } from '../rules/list-changes';
import { patchItem } from '../rules/list-data';
import type { List } from './list';
import type { Saving } from './saving';
import type { Feedback } from './views';

/** Adds and removes photos of items. Each photo is a file of its own, stored under its item's id. */
export function createPhotos(list: List, feedback: Feedback, saving: Saving) {
  const { state } = list;

  const show = (clientId: string, uri: string | undefined) =>
    state.set(({ uploads: { [clientId]: _, ...others } }) => ({
      uploads: uri ? { ...others, [clientId]: uri } : others,
    }));

  async function prepare(photo: PickedImage): Promise<string> {
    const data = await photoData(photo);
    if (!data) throw new Error(feedback.t('checklistDetail.errors.imageDataFailed'));
    return data;
  }

  async function store(itemId: Id, data: string): Promise<string> {
    const file = await api.uploadFile({
      taskId: `checklist:${serverIdOf(state.get().id!)}:${itemId}`,
      name: `checklist-${itemId}.jpg`,
      type: 'image/jpeg',
      data,
    });
    const reference = file._id ? `/api/files/${file._id}` : resolveFileUrl(file);
    if (!reference) throw new Error(feedback.t('checklistDetail.errors.fileUrlFailed'));
    return reference;
  }

  return {
    /** A photo for a new item waits until the server has the item. */
    async add(clientId: string, photo: PickedImage): Promise<void> {
      let stage: 'preparing' | 'uploading' = 'preparing';
      show(clientId, photo.uri);
      try {
        const data = await prepare(photo);
        stage = 'uploading';
        const itemId = await saving.idOf(clientId);
        if (!itemId) throw noConnection();
        const reference = await store(itemId, data);
        // A save that began earlier must end first: its answer lacks the photo.
        await saving.settled();
        const { images = [] } = list.itemOf(clientId) ?? {};
        const withPhoto = { images: [...images, reference].slice(0, MAX_ITEM_IMAGES) };
        list.accept(patchItem(clientId, withPhoto));
        list.endings += 1;
        list.shareItem(clientId, withPhoto);
        feedback.toast(feedback.t('checklistDetail.imageAdded'));
      } catch (error) {
        const reached = feedback.t(`checklistDetail.upload.${stage}`);
        feedback.alert(feedback.t('checklistDetail.errors.imageAddFailed', { stage: reached }), error);
      } finally {
        show(clientId, undefined);
      }
    },

    /** Removes a photo. Returns a function that restores it, or null if the photo couldn't be removed. */
    async remove(clientId: string, image: unknown): Promise<(() => void) | null> {
      const place = list.itemOf(clientId)?.images?.indexOf(image) ?? -1;
      if (place < 0) return null;
      const without = changeImages(clientId, (images) => images.filter((other) => other !== image));
      const saved = saving.change(without, 'imageRemoveFailed');
      const isOut = saved.then((isTaken) => isTaken && !list.layers.server().record?.syncStatus);
      void scheduleFileDelete(image, { owner: { type: 'checklist', id: state.get().id! }, saved: isOut });
      if (!(await saved)) {
        await cancelFileDelete(image);
        return null;
      }
      return () => {
        void cancelFileDelete(image);
        void saving.change(changeImages(clientId, (images) => insertAt(images, place, image)));
      };
    },
  };
}
