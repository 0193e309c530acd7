import { StyleSheet } from 'react-native';
import { fonts } from '@/ui/theme';

/** A note's text has the same place and size in its task, whether it is read or written. */
export const inlineText = StyleSheet.create({
  text: { minHeight: 38, paddingVertical: 8.5, fontFamily: fonts.regular, fontSize: 15, lineHeight: 21 },
});
