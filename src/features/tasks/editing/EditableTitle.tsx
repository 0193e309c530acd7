import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, type StyleProp, TextInput, type TextStyle } from 'react-native';
import type { Id } from '@/data/records';
import { createUnsent } from '@/data/unsent';
import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import { useSwipeShield } from '@/ui/row-list';
import { FIELD_LIMITS } from '@/ui/widgets';

/** Refused titles, by record. The field starts with them when it is opened again. */
const refusedTitles = createUnsent<string>('title');

type Props = {
  /** The id of the renamed record. */
  id: Id;
  value: string;
  style?: StyleProp<TextStyle>;
  maxLength?: number;
  /** Called with a changed title that isn't empty. Resolves to whether it was accepted. */
  onCommit: (title: string) => Promise<boolean>;
  /** Called after every edit, also without a change: the field can be closed. */
  onDone: () => void;
};

/** Replaces a title while it is edited. Every way out of the field saves. */
export function EditableTitle({
  id,
  value,
  style,
  maxLength = FIELD_LIMITS.taskTitle,
  onCommit,
  onDone,
}: Props) {
  const [refused] = useState(refusedTitles);
  const [initial] = useState(() => refused.get(id) ?? value);
  // Changed in place: the user may leave the field before the last letter has been rendered.
  const [typed] = useState(() => ({ text: initial, isTouched: false, isDone: false }));

  const commit = () => {
    if (typed.isDone) return;
    typed.isDone = true;
    const title = typed.text.trim();
    refused.delete(id);
    // An untouched field must not undo a title that has arrived meanwhile.
    if (typed.isTouched && title && title !== value)
      // A success also removes an earlier title, which may have been refused in the meantime.
      void onCommit(title).then((isTaken) => (isTaken ? refused.delete(id) : refused.set(id, title)));
    onDone();
  };
  // No blur event comes when the field unmounts together with its row or screen.
  useOnLeaving(() => {
    if (typed.isTouched) commit();
  });
  const onKeyboardHide = useEffectEvent(commit);
  useEffect(() => {
    const subscription = Keyboard.addListener('keyboardDidHide', () => onKeyboardHide());
    return () => subscription.remove();
  }, []);

  // Selecting text must not swipe the row.
  const shield = useSwipeShield();
  return (
    <TextInput
      autoFocus
      selectTextOnFocus
      accessibilityLabel={value}
      defaultValue={initial}
      onTouchStart={shield}
      maxLength={Math.max(maxLength, value.length)}
      returnKeyType="done"
      onChangeText={(text) => {
        typed.text = text;
        typed.isTouched = true;
      }}
      onSubmitEditing={() => {
        // A refused title can be sent once more without a change.
        if (initial !== value && refused.get(id) === initial) typed.isTouched = true;
        commit();
      }}
      onBlur={commit}
      style={style}
    />
  );
}
