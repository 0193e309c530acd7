import { type Ref, useEffect } from 'react';
import type { TextInputInstance, TextInputProps } from 'react-native';
// @ts-expect-error: it has no types.
import { Commands } from '../../../node_modules/react-native/Libraries/Components/TextInput/AndroidTextInputNativeComponent';
// @ts-expect-error: it has no types.
import NativeInput from '../../../node_modules/react-native/Libraries/Components/TextInput/TextInput';
import { after } from '../clock';
import { useLetters } from './letters';
import { useInTurn } from './turns';

const OPENING_MS = 350;

/** A phone ignores the wish for a keyboard while a window opens or closes. This asks once more, without a blur. */
function focusAgain() {
  const field = NativeInput.State.currentlyFocusedInput();
  if (field) Commands.focus(field);
}

/**
 * React Native's `TextInput`, whose events wait for their turn; letters only wait while the app handles something else.
 * With `autoFocus`, the keyboard comes up in every window.
 */
function TextInput(props: TextInputProps & { ref?: Ref<TextInputInstance> }) {
  const { autoFocus = false, editable = true, readOnly = false } = props;
  useEffect(() => (autoFocus ? after(OPENING_MS, focusAgain) : undefined), [autoFocus]);
  const onSubmitEditing = editable && !readOnly ? props.onSubmitEditing : undefined;
  return (
    <NativeInput
      {...props}
      {...useLetters({ ...props, onSubmitEditing })}
      onChangeText={undefined}
      onFocus={useInTurn(props.onFocus)}
      onBlur={useInTurn(props.onBlur)}
    />
  );
}

export default Object.assign(TextInput, { State: NativeInput.State });
