import { Pressable, StyleSheet, View } from 'react-native';
import { fonts, onPrimary, radius, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets/FittedText';

type Props<Key extends string> = {
  /** In their order, each with its label. */
  tabs: readonly (readonly [Key, string])[];
  shown: Key;
  onChoose: (key: Key) => void;
};

export function SheetTabs<Key extends string>({ tabs, shown, onChoose }: Props<Key>) {
  const { colors } = useAppTheme();
  return (
    <View accessibilityRole="tablist" style={[styles.tabs, { backgroundColor: colors.surfaceSoft }]}>
      {tabs.map(([key, label]) => {
        const isShown = key === shown;
        return (
          <Pressable
            key={key}
            accessibilityRole="tab"
            aria-selected={isShown}
            onPress={() => onChoose(key)}
            style={[
              styles.tab,
              tabs.length > 2 && styles.sizedByLabel,
              isShown && { backgroundColor: colors.primary },
            ]}
          >
            <FittedText
              minimumFontScale={0.72}
              style={[styles.label, { color: isShown ? onPrimary(colors) : colors.text }]}
            >
              {label}
            </FittedText>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { padding: 3, flexDirection: 'row', borderRadius: radius.md },
  // Not `flex`: a phone would then ignore a `flexBasis` of "auto".
  tab: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 0,
    minHeight: 38,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
  },
  // Three tabs of equal width don't fit on a narrow phone.
  sizedByLabel: { flexBasis: 'auto' },
  label: { textAlign: 'center', fontFamily: fonts.semibold, fontSize: 13 },
});
