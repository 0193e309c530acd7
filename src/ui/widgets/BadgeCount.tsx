import { Text, type TextProps } from 'react-native';
import { countText } from '@/i18n';

type Props = { count: number; style: TextProps['style'] };

/** The number in a small badge. It keeps its size with enlarged letters, as the badge does. */
export const BadgeCount = ({ count, style }: Props) => (
  <Text allowFontScaling={false} style={style}>
    {countText(count)}
  </Text>
);
