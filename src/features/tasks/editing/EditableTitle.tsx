import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, type StyleProp, TextInput, type TextStyle } from 'react-native';
import type { Id } from '@/data/records';
import { createUnsent } from '@/data/unsent';
import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import { FIELD_LIMITS } from '@/ui/widgets';

/** Names that were refused: they stand in the field when it is opened again. */
const refusedTitles = createUnsent<string>('title');

type Props = {
  /** Of the record that is renamed. */
  id: Id;
  value: string;
  style?: StyleProp<TextStyle>;
  maxLength?: number;
  /** Called with a changed title that isn't empty. Tells whether it was taken. */
  onCommit: (title: string) => Promise<boolean>;
  /** Always follows: the field has done its work. */
  onDone: () => void;
};

/** Stands in for a title while it is renamed. Every way out of the field saves. */
export function EditableTitle({
  id,
  value,
  style,
  maxLength = FIELD_LIMITS.taskTitle,
  onCommit,
  onDone,
}: Props) {
  // Outside React's state: the way out may come before the last letter has been drawn.
  const [refused] = useState(refusedTitles);
  const [initial] = useState(() => refused.get(id) ?? value);
  const [typed] = useState(() => ({ text: initial, isTouched: false, isDone: false }));

  const commit = () => {
    if (typed.isDone) return;
    typed.isDone = true;
    const title = typed.text.trim();
    // An untouched field must not undo a title that has arrived meanwhile.
    refused.delete(id);
    if (typed.isTouched && title && title !== value)
      void onCommit(title).then((isTaken) => isTaken || refused.set(id, title));
    onDone();
  };
  // A field that goes with its row or its screen hears of no lost focus.
  useOnLeaving(() => {
    if (typed.isTouched) commit();
  });
  const onKeyboardHide = useEffectEvent(commit);
  useEffect(() => {
    const subscription = Keyboard.addListener('keyboardDidHide', () => onKeyboardHide());
    return () => subscription.remove();
  }, []);

  return (
    <TextInput
      autoFocus
      selectTextOnFocus
      accessibilityLabel={value}
      defaultValue={initial}
      maxLength={Math.max(maxLength, value.length)}
      returnKeyType="done"
      onChangeText={(text) => {
        typed.text = text;
        typed.isTouched = true;
      }}
      onSubmitEditing={() => {
        // A refused name may be sent once more as it is.
        if (initial !== value && refused.get(id) === initial) typed.isTouched = true;
        commit();
      }}
      onBlur={commit}
      style={style}
    />
  );
}
