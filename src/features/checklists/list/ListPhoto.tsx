/*
 * Shows the photo held in the list's shared UI state, and asks for its removal through the list's
 * actions. Closing only sets that state to null, which leaves the lightbox without a url.
 */
import { isOwnServerUrl } from '@/data/connection/server-address';
import { ChecklistImageLightbox } from '../header/ChecklistImageLightbox';
import { useList, useListContext, useListUi } from './ListContext';

/** The photo that was pressed, in full screen. */
export function ListPhoto() {
  const { ui, rights, actions, token } = useListContext();
  const photo = useListUi((state) => state.photo);
  const isDone = useList(({ items }) => items.find(({ clientId }) => clientId === photo?.clientId)?.done);
  const close = () => ui.set({ photo: null });
  // The photo of a ticked item can be looked at but not deleted.
  const canDelete = !!photo && rights.edit && !isDone;
  return (
    <ChecklistImageLightbox
      url={photo?.url ?? null}
      token={photo && isOwnServerUrl(photo.url) ? token : null}
      onClose={close}
      onDelete={
        canDelete
          ? () => {
              // The lightbox closes before the confirmation is asked. `photo` is still this
              // render's value, so its ids stay usable after the state is cleared.
              close();
              actions.confirmRemoveImage(photo.clientId, photo.image);
            }
          : undefined
      }
    />
  );
}
