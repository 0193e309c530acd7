import { StyleSheet, View } from 'react-native';
import { useAppTheme } from '@/ui/theme';
import type { LinkedType } from '../../rules/linked-entries';
import { LinkedGlyph } from './glyphs';

const SIZE = 20;
/** How far a row's left edge is from the middle of the branch line, on which the icon is centred. */
const TO_LINE = 1;
/** How far the text behind the icon is from the row's left edge. */
const TEXT_START = 19;

type Props = { type: LinkedType; isOpen?: boolean };

/** The icon on a task's branch line. Its background hides the line behind it. */
export function BranchMarker({ type, isOpen }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.patch, { backgroundColor: colors.bg }]}>
      <LinkedGlyph type={type} isOpen={isOpen} />
    </View>
  );
}

const styles = StyleSheet.create({
  patch: {
    width: SIZE,
    height: SIZE,
    marginLeft: -(SIZE / 2 + TO_LINE),
    marginRight: TEXT_START - SIZE / 2 + TO_LINE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
