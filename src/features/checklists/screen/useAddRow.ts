import { useRef, useState } from 'react';
import type { PickedImage } from '@/platform/pictures/image-picker';
import { useKeyboardPutAway } from '@/ui/hooks/useKeyboardPutAway';
import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import type { ListValue } from '../list/ListContext';
import { isDocked } from './docking';

const KEYBOARD_GRACE_MS = 400;

/** The row in which new items are typed: its text, its photo, and whether it is pinned below the list. */
export function useAddRow({ store, rights, actions }: ListValue) {
  const [text, setText] = useState('');
  const [photo, setPhoto] = useState<PickedImage | null>(null);
  const [editing, setEditing] = useState(false);
  const [hasFocus, setHasFocus] = useState(false);
  const [docked, setDocked] = useState(false);
  const [size, setSize] = useState({ content: 0, container: 0 });
  // The row must not move while the user is typing.
  const wanted = editing ? docked : isDocked(docked, size.content, size.container);
  if (wanted !== docked) setDocked(wanted);

  function add() {
    const typed = text.trim();
    if (!rights.edit || !typed) return;
    setText('');
    setPhoto(null);
    const { clientId } = store.add(typed);
    if (photo) void store.addPhoto(clientId, photo);
  }

  // Sets both: without `editing` the field is gone, and no blur event comes to reset `hasFocus`.
  function leaveField() {
    setHasFocus(false);
    setEditing(false);
  }
  useKeyboardPutAway(KEYBOARD_GRACE_MS, leaveField);

  // The gallery is another app, so the app is left while a photo is chosen. The text waits for its photo.
  const isPicking = useRef(false);
  useOnLeaving((isGone) => {
    if (isGone || !isPicking.current) add();
  });

  return {
    hasFocus,
    docked,
    measure: (change: Partial<typeof size>) => setSize((before) => ({ ...before, ...change })),
    row: {
      editing,
      docked,
      text,
      pendingImage: photo,
      onChangeText: setText,
      onSubmit: add,
      onActivate: () => setEditing(true),
      onFocus: () => setHasFocus(true),
      onBlur: leaveField,
      onSelectImage: async () => {
        isPicking.current = true;
        const [picked] = await actions.pickImages(1);
        isPicking.current = false;
        if (picked) setPhoto(picked);
      },
      onClearImage: () => setPhoto(null),
    },
  };
}
