import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, type StyleProp, TextInput, type TextStyle } from 'react-native';
import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import { FIELD_LIMITS } from '@/ui/widgets';

type Props = {
  value: string;
  style?: StyleProp<TextStyle>;
  maxLength?: number;
  /** Called with a changed title that isn't empty. */
  onCommit: (title: string) => void;
  /** Always follows: the field has done its work. */
  onDone: () => void;
};

/** Stands in for a title while it is renamed. Every way out of the field saves. */
export function EditableTitle({ value, style, maxLength = FIELD_LIMITS.taskTitle, onCommit, onDone }: Props) {
  // Outside React's state: the way out may come before the last letter has been drawn.
  const [typed] = useState(() => ({ text: value, isTouched: false, isDone: false }));

  const commit = () => {
    if (typed.isDone) return;
    typed.isDone = true;
    const title = typed.text.trim();
    // An untouched field must not undo a title that has arrived meanwhile.
    if (typed.isTouched && title && title !== value) onCommit(title);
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
      defaultValue={value}
      maxLength={Math.max(maxLength, value.length)}
      returnKeyType="done"
      onChangeText={(text) => {
        typed.text = text;
        typed.isTouched = true;
      }}
      onSubmitEditing={commit}
      onBlur={commit}
      style={style}
    />
  );
}
