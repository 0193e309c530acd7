import { useEffect, useEffectEvent } from 'react';
import { useTaskScreen } from '../TaskScreenContext';
import { useLinkedCreation } from './useLinkedCreation';

/** Leaving the screen saves the note that is being written, as leaving its field does. */
export function useSaveNoteOnLeaving(): void {
  const { screen } = useTaskScreen();
  const { commitNoteDraft } = useLinkedCreation();
  const save = useEffectEvent(() => {
    const { noteDraft } = screen.get();
    if (noteDraft) void commitNoteDraft(noteDraft, noteDraft.text);
  });
  useEffect(() => () => save(), []);
}
