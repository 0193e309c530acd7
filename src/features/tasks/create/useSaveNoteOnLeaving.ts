import { useEffect, useEffectEvent } from 'react';
import { wasQueued } from '@/data/offline';
import { currentSession } from '@/data/session';
import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import { useProject, useTaskScreen } from '../TaskScreenContext';
import { useNoteSaving, useOpenScreen } from './useNoteSaving';

const wasSaved = async (key: string) => wasQueued(await currentSession().userId(), key);

/**
 * Leaving the screen saves the note that is being written, as leaving its field does. Whoever only leaves the app
 * finds the field as it was: if the app has ended meanwhile, its next start saves the note.
 */
export function useSaveNoteOnLeaving(): void {
  const { screen } = useTaskScreen();
  const isReady = useProject(({ state }) => state === 'ready');
  const { commitNoteDraft, keepNoteDraft } = useNoteSaving();
  useOpenScreen();
  useOnLeaving((isGone) => {
    const { noteDraft } = screen.get();
    if (!noteDraft?.text.trim()) return;
    if (isGone) void commitNoteDraft(noteDraft, noteDraft.text);
    else keepNoteDraft(noteDraft);
  });
  /** For what an earlier run has left, unless the start of the app has saved it. */
  const saveLeft = useEffectEvent(async () => {
    const { noteDraft } = screen.get();
    const isSaved = !!noteDraft?.key && (await wasSaved(noteDraft.key).catch(() => false));
    if (noteDraft?.isUntouched) void commitNoteDraft(noteDraft, isSaved ? '' : noteDraft.text);
  });
  useEffect(() => {
    if (isReady) void saveLeft();
  }, [isReady]);
}
