import { useRef, useState } from 'react';
import { originalIdOf } from '@/data/offline';
import { createState, type State } from '@/data/state';
import { createUnsent } from '@/data/unsent';
import type { PickedImage } from '@/platform/pictures/image-picker';
import { useKeyboardPutAway } from '@/ui/hooks/useKeyboardPutAway';
import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import { useStore } from '@/ui/hooks/useStore';
import type { ListValue } from '../list/ListContext';
import type { ChecklistStore } from '../store/checklist-store';
import { isDocked } from './docking';

const KEYBOARD_GRACE_MS = 400;

/** What was typed into the rows for new items, by list. */
const unsentItems = createUnsent<string>('new-item');

/** The same, for open lists. A reminder may open a list on a second page: what is added there mustn't stay in the first. */
const rows = new WeakMap<ChecklistStore, State<{ text: string }>>();

function rowOf(store: ChecklistStore, left = ''): State<{ text: string }> {
  const row = rows.get(store) ?? createState({ text: left });
  rows.set(store, row);
  return row;
}

/** The row in which new items are typed: its text, its photo, and whether it is pinned below the list. */
export function useAddRow({ store, rights, actions }: ListValue) {
  const [unsent] = useState(unsentItems);
  /** Null while the list isn't saved yet. */
  const place = () => {
    const { id } = store.get();
    return id && originalIdOf(id);
  };
  const [typed] = useState(() => rowOf(store, unsent.get(place() ?? '')));
  const { text } = useStore(typed);
  // A text that an earlier run has left waits in its row: another tab of the browser may show and add it too.
  const isTouched = useRef(false);
  const [photo, setPhoto] = useState<PickedImage | null>(null);
  const [editing, setEditing] = useState(false);
  const [hasFocus, setHasFocus] = useState(false);
  const [docked, setDocked] = useState(false);
  const [size, setSize] = useState({ content: 0, container: 0 });
  // The row must not move while the user is typing.
  const wanted = editing ? docked : isDocked(docked, size.content, size.container);
  if (wanted !== docked) setDocked(wanted);

  function keep(next: string) {
    const list = place();
    if (list && next) unsent.set(list, next);
    else if (list) unsent.delete(list);
  }

  function write(next: string) {
    isTouched.current = true;
    keep(next);
    typed.set({ text: next });
  }

  function add() {
    const name = typed.get().text.trim();
    if (!name) return;
    write('');
    setPhoto(null);
    const { clientId } = store.add(name);
    if (photo) void store.addPhoto(clientId, photo);
  }

  // Sets both: without `editing` the field is gone, and no blur event comes to reset `hasFocus`.
  function leaveField() {
    setHasFocus(false);
    setEditing(false);
  }
  useKeyboardPutAway(KEYBOARD_GRACE_MS, leaveField);

  // Choosing a photo puts this app in the background: don't add the item then, before it has its photo.
  const isPicking = useRef(false);
  useOnLeaving((isGone) => {
    if (!isTouched.current) return;
    // Without the right to edit, the list may not open again: added, the text can be kept as a copy.
    if (isGone || (!isPicking.current && (photo || !place() || !rights.edit))) add();
    // Typed before the list had an id, it isn't stored yet.
    else keep(typed.get().text);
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
      onChangeText: write,
      onSubmit: add,
      onActivate: () => {
        isTouched.current = true;
        // The keyboard takes about half of the list. Below done items, the row would then push what it adds out of view.
        const hasDone = store.get().items.some(({ done }) => done);
        if (hasDone && isDocked(docked, size.content, size.container / 2)) setDocked(true);
        setEditing(true);
      },
      onFocus: () => setHasFocus(true),
      onBlur: leaveField,
      onSelectImage: async () => {
        isTouched.current = true;
        isPicking.current = true;
        const [picked] = await actions.pickImages(1);
        isPicking.current = false;
        if (picked) setPhoto(picked);
      },
      onClearImage: () => setPhoto(null),
    },
  };
}
