import type { StyleProp, TextStyle } from 'react-native';
import { NoteInlineDraft } from '@/features/notes';
import { useNoteSaving } from '../create/useNoteSaving';
import type { NoteDraft, ScreenStore } from '../store/screen-state';
import { useScreen, useTaskScreen } from '../TaskScreenContext';

type Props = { draft: NoteDraft; style?: StyleProp<TextStyle> };

/** Outside the screen's state: a letter must not draw the whole tree anew. */
const keep = (screen: ScreenStore, draft: NoteDraft, text: string) => {
  draft.text = text;
  screen.keepTyped();
};

/** The field of a note that is being written. If it can't be saved, it comes back with its text. */
export function DraftField({ draft, style }: Props) {
  const { screen, keepFocusedInputVisible } = useTaskScreen();
  const finishRequest = useScreen((state) => state.finishRequest);
  const commitNoteDraft = useNoteSaving();
  return (
    <NoteInlineDraft
      key={draft.tries}
      takesFocus={draft.tries === 0}
      readOnly={draft.isBeingSaved}
      initialText={draft.text}
      finishRequest={finishRequest}
      onChangeText={(text) => keep(screen, draft, text)}
      onFocus={() => keepFocusedInputVisible(120)}
      onCommit={(text) => commitNoteDraft(draft, text)}
      onCancel={() => commitNoteDraft(draft, '')}
      style={style}
    />
  );
}
