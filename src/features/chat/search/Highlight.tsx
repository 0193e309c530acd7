import { type StyleProp, Text, type TextStyle } from 'react-native';
import { fonts, useAppTheme } from '@/ui/theme';
import { markedRuns } from '../rules/fold';

type Props = { text: string; query: string; style?: StyleProp<TextStyle>; numberOfLines?: number };

/** A text in which what was searched is marked. */
export function Highlight({ text, query, style, numberOfLines }: Props) {
  const { colors } = useAppTheme();
  const marked = { fontFamily: fonts.bold, backgroundColor: colors.selected };
  return (
    <Text numberOfLines={numberOfLines} style={style}>
      {markedRuns(text, query).map((run, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a run is nothing but its place.
        <Text key={index} style={run.isMarked && marked}>
          {run.text}
        </Text>
      ))}
    </Text>
  );
}
