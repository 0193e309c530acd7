import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import { useTaskScreen } from '../TaskScreenContext';
import { useNoteSaving } from './useNoteSaving';

/** Leaving the screen or the app saves the note that is being written, as leaving its field does. */
export function useSaveNoteOnLeaving(): void {
  const { screen } = useTaskScreen();
  const commitNoteDraft = useNoteSaving();
  useOnLeaving(() => {
    const { noteDraft } = screen.get();
    if (noteDraft?.text.trim()) void commitNoteDraft(noteDraft, noteDraft.text);
  });
}
