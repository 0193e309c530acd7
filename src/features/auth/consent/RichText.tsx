import { type StyleProp, Text, type TextStyle } from 'react-native';
import { openInAppBrowser } from '@/platform/in-app-browser';
import { piecesOf } from './rich-text';

type Props = { text: string; style?: StyleProp<TextStyle>; linkStyle?: StyleProp<TextStyle> };

/** One paragraph whose links can be pressed. */
export const RichText = ({ text, style, linkStyle }: Props) => (
  <Text style={style}>
    {piecesOf(text).map(({ text: label, url }, place) => {
      const key = `${place}:${label}`;
      if (!url) return <Text key={key}>{label}</Text>;
      const open = () => void openInAppBrowser(url).catch(() => undefined);
      return (
        <Text key={key} accessibilityRole="link" onPress={open} style={linkStyle}>
          {label}
        </Text>
      );
    })}
  </Text>
);
