import type { State } from '@/data/state';
import { useReminder } from '@/features/reminders';
import { useTranslation } from '@/i18n';
import { allowGallery, type PickedImage } from '@/platform/pictures/image-picker';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { usePickImages } from '@/ui/image-crop';
import { showImageUndoToast } from '@/ui/image-viewer';
import { MAX_ITEM_IMAGES, type ShownItem } from '../rules/item';
import type { ChecklistRights, ReviewRights } from '../rules/rights';
import { seenText } from '../rules/seen-text';
import type { ChecklistStore } from '../store/checklist-store';
import type { ListUi } from './ListContext';

type Options = {
  store: ChecklistStore;
  ui: State<ListUi>;
  rights: ChecklistRights;
  review: ReviewRights | null;
  workspaceId: string;
  /** Called when a field opens, to scroll it into view. */
  onInputFocus?: () => void;
};

const PICK_QUALITY = 0.6;

/** The actions on a list's items, with their confirmation dialogs. */
export function useItemActions({ store, ui, rights, review, workspaceId, onInputFocus }: Options) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();
  const pickFromGallery = usePickImages();
  const { openReminder } = useReminder();

  async function pickImages(limit: number): Promise<PickedImage[]> {
    if (await allowGallery()) return pickFromGallery({ limit, quality: PICK_QUALITY });
    alert(
      t('checklistDetail.errors.galleryPermission'),
      t('checklistDetail.errors.galleryPermissionMessage'),
    );
    return [];
  }

  /** Ends the editing of an item and saves its text. Further calls do nothing. */
  function finishEdit() {
    const { editingId, typed } = ui.get();
    if (editingId === null) return;
    ui.set({ editingId: null, typed: null });
    if (typed) void store.reword(typed.before, typed.text);
  }

  async function removeImage(clientId: string, image: unknown) {
    const putBack = await store.removePhoto(clientId, image);
    if (putBack) showImageUndoToast(toast, t, putBack);
  }

  const ask = (title: string, message: string, onPress: () => void) =>
    alert(title, message, [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('checklistDetail.actions.delete'), style: 'destructive', onPress },
    ]);

  return {
    pickImages,
    finishEdit,

    startEdit({ clientId, text, done }: ShownItem) {
      if (!rights.edit || done) return;
      finishEdit();
      ui.set({ editingId: clientId, openedText: text });
      // Somebody may have changed the text. The field shows the newest one until the user types.
      store.refresh();
      onInputFocus?.();
    },

    /** Takes what was typed into an item's field. `item` is the item as the field showed it. */
    typeText: (item: ShownItem, text: string) =>
      ui.set(({ typed, openedText: opened }) => {
        const before = typed?.before ?? { ...item, text: seenText(text, { opened, present: item.text }) };
        return { typed: { before, text } };
      }),

    /** Ticks an item, or removes the tick. What was typed into the item is saved first. */
    toggleItem({ clientId }: ShownItem) {
      if (!rights.complete) return;
      if (ui.get().editingId === clientId) finishEdit();
      void store.toggleItem(clientId, review);
    },

    askToDelete({ clientId, text }: ShownItem) {
      if (!rights.edit) return;
      const message = text
        ? t('checklistDetail.deleteItem.namedMessage', { item: text })
        : t('checklistDetail.deleteItem.message');
      ask(t('checklistDetail.deleteItem.title'), message, () => store.remove(clientId));
    },

    async addImages({ clientId }: ShownItem) {
      const countOf = () => store.get().items.find((item) => item.clientId === clientId)?.images?.length ?? 0;
      if (!rights.edit) return;
      const photos = await pickImages(MAX_ITEM_IMAGES - countOf());
      for (const photo of photos) if (countOf() < MAX_ITEM_IMAGES) await store.addPhoto(clientId, photo);
    },

    confirmRemoveImage(clientId: string, image: unknown) {
      const item = store.get().items.find((each) => each.clientId === clientId);
      if (!rights.edit || !item?._id) return;
      ask(t('checklistDetail.removeImage.title'), t('checklistDetail.removeImage.message'), () => {
        void removeImage(clientId, image);
      });
    },

    remind: ({ _id, text }: ShownItem) =>
      openReminder({
        workspaceId,
        source: { type: 'checklistItem', id: String(store.get().id), itemId: _id, title: text },
      }),
  };
}
