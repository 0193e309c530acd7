import { type StyleProp, Text, type TextStyle } from 'react-native';
import { fonts, useAppTheme } from '@/ui/theme';
import { markedRuns } from '../rules/fold';

type Props = { text: string; query: string; style?: StyleProp<TextStyle>; numberOfLines?: number };

/** A text with the matches of a search marked. */
export function Highlight({ text, query, style, numberOfLines }: Props) {
  const { colors } = useAppTheme();
  const marked = { fontFamily: fonts.bold, backgroundColor: colors.selected };
  return (
    <Text numberOfLines={numberOfLines} style={style}>
      {markedRuns(text, query).map((run, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a run has no identity but its position.
        <Text key={index} style={run.isMarked && marked}>
          {run.text}
        </Text>
      ))}
    </Text>
  );
}
