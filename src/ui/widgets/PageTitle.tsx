import { type TextProps, useWindowDimensions } from 'react-native';
import { FittedText } from './FittedText';

/** The title in a page's header. With enlarged letters it may take a second line. */
export function PageTitle(props: TextProps) {
  const { fontScale } = useWindowDimensions();
  return <FittedText numberOfLines={fontScale > 1 ? 2 : 1} {...props} />;
}
