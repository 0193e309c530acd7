import { Pressable, StyleSheet, Text, View } from 'react-native';
import { fonts, useAppTheme } from '@/ui/theme';

type Props<Value extends string> = {
  /** For screen readers: what is chosen here. */
  label: string;
  /** Each value with its text. */
  options: readonly (readonly [Value, string])[];
  value: Value;
  onChoose: (value: Value) => void;
};

export function SegmentedChoice<Value extends string>({ label, options, value, onChoose }: Props<Value>) {
  const { colors } = useAppTheme();
  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={label}
      style={[styles.group, { backgroundColor: colors.selectedSoft }]}
    >
      {options.map(([option, text]) => {
        const isChosen = option === value;
        return (
          <Pressable
            key={option}
            accessibilityRole="radio"
            aria-checked={isChosen}
            hitSlop={4}
            onPress={() => onChoose(option)}
            style={[styles.option, isChosen && { backgroundColor: colors.primary }]}
          >
            <Text style={[styles.text, { color: isChosen ? colors.bg : colors.muted }]}>{text}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { flexDirection: 'row', flexWrap: 'wrap', padding: 3, borderRadius: 17 },
  option: { minHeight: 28, justifyContent: 'center', paddingHorizontal: 8, borderRadius: 14 },
  text: { fontFamily: fonts.semibold, fontSize: 12, lineHeight: 16 },
});
