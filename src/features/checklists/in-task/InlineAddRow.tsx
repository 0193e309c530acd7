import { useEffect, useRef, useState } from 'react';
import { originalIdOf } from '@/data/offline';
import { createUnsent } from '@/data/unsent';
import type { PickedImage } from '@/platform/pictures/image-picker';
import { useDraftFocus } from '@/ui/hooks/useDraftFocus';
import { useKeyboardPutAway } from '@/ui/hooks/useKeyboardPutAway';
import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import { ChecklistAddItemRow } from '../item-row/ChecklistAddItemRow';
import { useListContext } from '../list/ListContext';

type Props = {
  /** Focuses the field, and makes sure that the keyboard opens. */
  takesFocus: boolean;
  onFocus?: () => void;
  onClose: () => void;
};

export const KEYBOARD_GRACE_MS = 350;

/** What was typed when a photo was chosen for it, by list: the phone may end the app meanwhile. */
const unsentItems = createUnsent<string>('new-item-in-task');

/** The open field for new items. Leaving it adds what was typed. */
export function InlineAddRow({ takesFocus, onFocus, onClose }: Props) {
  const { store, actions } = useListContext();
  const [unsent] = useState(unsentItems);
  const place = () => originalIdOf(store.get().id ?? '');
  const [text, setText] = useState(() => unsent.get(place()) ?? '');
  const [photo, setPhoto] = useState<PickedImage | null>(null);
  const isPicking = useRef(false);
  // The typed text with its latest letter, even before the next render.
  const typed = useRef(text);
  const pending = useRef<PickedImage | null>(null);

  function change(next: string) {
    typed.current = next;
    store.setDraft(next);
    unsent.delete(place());
    setText(next);
  }

  function pick(next: PickedImage | null) {
    pending.current = next;
    setPhoto(next);
  }

  function add() {
    const name = typed.current.trim();
    if (!name) return;
    const image = pending.current;
    change('');
    pick(null);
    const { clientId } = store.add(name);
    if (image) void store.addPhoto(clientId, image);
    onFocus?.();
  }

  const [leave] = useState(() => ({ now: () => {} }));
  const [onLeft] = useState(() => () => leave.now());
  const { field, onBlur } = useDraftFocus(takesFocus, onLeft);
  useEffect(() => {
    leave.now = () => {
      if (isPicking.current || field.current?.isFocused()) return;
      add();
      onClose();
    };
  });
  useKeyboardPutAway(KEYBOARD_GRACE_MS, () => {
    if (isPicking.current) return;
    add();
    onClose();
  });
  useOnLeaving((isGone) => {
    if (isGone || !isPicking.current) add();
    else if (store.get().id) unsent.set(place(), typed.current);
  });

  return (
    <ChecklistAddItemRow
      inputRef={field}
      editing
      compact
      text={text}
      pendingImage={photo}
      onChangeText={change}
      onSubmit={add}
      onActivate={() => undefined}
      onFocus={onFocus}
      onBlur={onBlur}
      onSelectImage={async () => {
        isPicking.current = true;
        const [picked] = await actions.pickImages(1);
        if (picked) pick(picked);
        requestAnimationFrame(() => {
          field.current?.focus();
          isPicking.current = false;
        });
      }}
      onClearImage={() => pick(null)}
    />
  );
}
