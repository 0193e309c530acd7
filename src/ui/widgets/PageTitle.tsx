import { Text, type TextProps, useWindowDimensions } from 'react-native';

/** The title in a page's header. With enlarged letters it may take a second line. */
export function PageTitle(props: TextProps) {
  const { fontScale } = useWindowDimensions();
  return <Text numberOfLines={fontScale > 1 ? 2 : 1} {...props} />;
}
