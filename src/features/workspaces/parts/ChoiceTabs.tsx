import { Pressable, StyleSheet, Text, View } from 'react-native';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props<Key extends string> = {
  /** Each key with its label. */
  choices: readonly (readonly [Key, string])[];
  value: string | undefined;
  /** For screen readers: what is chosen here. */
  label?: string;
  disabled?: boolean;
  onChange: (choice: Key) => void;
};

/** A few choices side by side, one of them chosen. */
export function ChoiceTabs<Key extends string>(props: Props<Key>) {
  const { choices, value, label, disabled = false, onChange } = props;
  const { colors } = useAppTheme();
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.group}>
      {choices.map(([key, text]) => {
        const isChosen = key === value;
        return (
          <Pressable
            key={key}
            accessibilityRole="radio"
            aria-checked={isChosen}
            aria-disabled={disabled}
            disabled={disabled}
            onPress={() => onChange(key)}
            style={[styles.tab, { borderBottomColor: isChosen ? colors.primary : 'transparent' }]}
          >
            <Text
              numberOfLines={1}
              style={[
                styles.label,
                { color: isChosen ? colors.text : colors.muted },
                isChosen && styles.chosen,
              ]}
            >
              {text}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { flexDirection: 'row' },
  tab: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center', borderBottomWidth: 2 },
  label: { fontFamily: fonts.medium, fontSize: 14, paddingHorizontal: spacing.xs },
  chosen: { fontFamily: fonts.bold },
});
