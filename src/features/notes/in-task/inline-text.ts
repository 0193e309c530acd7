import { StyleSheet } from 'react-native';
import { fonts } from '@/ui/theme';

/** Used for reading and for editing a note in its task, so that the text doesn't move when editing starts. */
export const inlineText = StyleSheet.create({
  text: { minHeight: 38, paddingVertical: 8.5, fontFamily: fonts.regular, fontSize: 15, lineHeight: 21 },
});
