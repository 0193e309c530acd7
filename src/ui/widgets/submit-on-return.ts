import type { TextInputProps } from 'react-native';

/** Makes the return key of a field of several lines send what was typed. The field may keep the focus. */
export const submitOnReturn = (submit: () => void, { keepsFocus = false } = {}): TextInputProps => ({
  returnKeyType: 'done',
  submitBehavior: keepsFocus ? 'submit' : 'blurAndSubmit',
  onSubmitEditing: submit,
});
