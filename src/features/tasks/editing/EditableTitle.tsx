import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, type StyleProp, TextInput, type TextStyle } from 'react-native';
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
  const [typed] = useState(() => ({ text: value, isDone: false }));

  const commit = () => {
    if (typed.isDone) return;
    typed.isDone = true;
    const title = typed.text.trim();
    if (title && title !== value) onCommit(title);
    onDone();
  };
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
      }}
      onSubmitEditing={commit}
      onBlur={commit}
      style={style}
    />
  );
}
