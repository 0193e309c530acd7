import { Text, type TextProps } from 'react-native';

/** One line, whose letters shrink a little where it is too long for its place. */
export const FittedText = (props: TextProps) => (
  <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.8} {...props} />
);
