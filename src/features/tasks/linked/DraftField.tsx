import { useState } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { NoteInlineDraft } from '@/features/notes';
import { useNoteSaving } from '../create/useNoteSaving';
import type { NoteDraft, ScreenStore } from '../store/screen-state';
import { useScreen, useTaskScreen } from '../TaskScreenContext';

type Props = { draft: NoteDraft; style?: StyleProp<TextStyle> };

/** Changes the draft in place, not the screen's state: a letter must not render the whole tree again. */
const keep = (screen: ScreenStore, draft: NoteDraft, text: string) => {
  draft.text = text;
  screen.keepTyped();
};

const touch = (draft: NoteDraft) => {
  draft.isUntouched = false;
};

/** The field of a new note. If saving fails, it opens again with its text. */
export function DraftField({ draft, style }: Props) {
  const { screen, keepFocusedInputVisible } = useTaskScreen();
  const finishRequest = useScreen((state) => state.finishRequest);
  const { commitNoteDraft } = useNoteSaving();
  const [isFresh] = useState(!draft.isUntouched);
  return (
    <NoteInlineDraft
      key={draft.tries}
      takesFocus={isFresh && draft.tries === 0}
      readOnly={draft.isBeingSaved}
      initialText={draft.text}
      finishRequest={finishRequest}
      onChangeText={(text) => keep(screen, draft, text)}
      onFocus={() => {
        touch(draft);
        keepFocusedInputVisible(120);
      }}
      onCommit={(text) => commitNoteDraft(draft, text)}
      onCancel={() => commitNoteDraft(draft, '')}
      style={style}
    />
  );
}
