import { Text, type TextProps } from 'react-native';

/**
 * One line of text that shrinks a little if it is too long for its place. It takes no padding: Android would count that
 * as room, and hide the end of the text.
 */
export const FittedText = (props: TextProps) => (
  <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.8} {...props} />
);
