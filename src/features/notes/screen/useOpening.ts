import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { watchComingBack } from '@/data/connection/coming-back';
import { mayPass } from '@/data/connection/failure';
import { useTranslation } from '@/i18n';
import type { WrittenRoute } from '@/shell/written-route';
import { useAppAlert } from '@/ui/feedback';
import { isAccessLost, type NoteStore } from '../store/note-store';
import { showNote } from '../store/open-notes';

/**
 * Loads the note each time the screen gains the focus, and when the app or the connection comes back: text
 * written on an older version ends in a question. Until the first answer, the stored copy is shown.
 */
export function useOpening(store: NoteStore, { id, isTrash }: WrittenRoute): void {
  const { t } = useTranslation();
  const alert = useAppAlert();

  const [last] = useState({ lacksAnswer: false });

  const load = useEffectEvent(async () => {
    const isFirst = store.get().phase === 'loading';
    try {
      await store.load();
      last.lacksAnswer = false;
    } catch (error) {
      last.lacksAnswer = mayPass(error);
      const { phase } = store.get();
      if (phase === 'failed' && isFirst) alert(t('blankNote.errors.loadFailed'), error);
      else if (isAccessLost(error) && !isTrash) alert(t('blankNote.errors.accessUpdated'), error);
    }
  });

  const isFocused = useIsFocused();
  const begin = useEffectEvent(() => {
    void store.showStored();
    void load();
  });
  useEffect(() => showNote(store), [store]);
  useEffect(() => {
    if (id && isFocused) begin();
  }, [id, isFocused]);
  useEffect(() => {
    if (!isFocused) return;
    return watchComingBack(
      () => void load(),
      () => last.lacksAnswer,
    );
  }, [isFocused, last]);
}
