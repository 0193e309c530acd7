import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import { useTaskScreen } from '../TaskScreenContext';
import { useNoteSaving } from './useNoteSaving';

/**
 * Leaving the screen saves the note that is being written, as leaving its field does. Leaving the app doesn't: the
 * field opens again with its text.
 */
export function useSaveNoteOnLeaving(): void {
  const { screen } = useTaskScreen();
  const commitNoteDraft = useNoteSaving();
  useOnLeaving((isGone) => {
    const { noteDraft } = screen.get();
    if (isGone && noteDraft?.text.trim() && !noteDraft.isUntouched)
      void commitNoteDraft(noteDraft, noteDraft.text);
  });
}
