/*
 * Shows the tabs of the console with the number of entries in each, and switches between them. The
 * counts come from the review, the active tab from the screen state. A switch writes the new tab
 * together with a closed composer and an empty selection, so neither carries over to the next
 * list.
 */
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, useAppTheme } from '@/ui/theme';
import { FittedText, hapticFeedback } from '@/ui/widgets';
import { useConsole, useReview, useScreen } from '../ConsoleContext';
import { countOf, TABS, type Tab } from '../rules/entries';
import { NOTHING_SELECTED } from '../store/console-state';
import { TAB_LOOKS } from './tabs';

export function ConsoleTabs() {
  const { colors } = useAppTheme();
  return (
    <View accessibilityRole="tablist" style={[styles.tabs, { backgroundColor: colors.surfaceSoft }]}>
      {TABS.map((tab) => (
        <Segment key={tab} tab={tab} />
      ))}
    </View>
  );
}

function Segment({ tab }: { tab: Tab }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Above a font scale of 1 the label may take two lines, so that enlarged text has room to wrap.
  const { fontScale } = useWindowDimensions();
  const { screen } = useConsole();
  const isShown = useScreen((state) => state.activeTab === tab);
  const count = useReview((review) => countOf(review, tab));
  const { icon, label, color } = TAB_LOOKS[tab];
  // A tab with entries gets its own color on icon and number, whether it is active or not. At 0
  // the tone is undefined and the neutral colors below apply.
  const tone = count > 0 ? colors[color] : undefined;
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={`${t(label)} ${count}`}
      aria-selected={isShown}
      onPress={() => {
        // A press on the active tab must stop here, or it would close the composer and clear the
        // selection.
        if (isShown) return;
        hapticFeedback.selection();
        // One update for all of it, so no state in between pairs the new tab with the old
        // selection.
        screen.set({ activeTab: tab, composer: null, ...NOTHING_SELECTED });
      }}
      style={[styles.segment, isShown && { backgroundColor: colors.selected }]}
    >
      <View style={styles.top}>
        <Ionicons name={icon} size={16} color={tone ?? (isShown ? colors.text : colors.subtleText)} />
        <Text style={[styles.count, { color: tone ?? colors.text }]}>{count}</Text>
      </View>
      <FittedText
        minimumFontScale={0.72}
        numberOfLines={fontScale > 1 ? 2 : 1}
        style={[isShown ? styles.strongLabel : styles.label, { color: isShown ? colors.text : colors.muted }]}
      >
        {t(label)}
      </FittedText>
    </Pressable>
  );
}

/**
 * Base for both label styles, which differ only in font weight. The const assertion keeps 'center'
 * a literal type, as textAlign requires. Inside Segment the name label means the tab's text key
 * instead.
 */
const label = { textAlign: 'center', fontSize: 11, lineHeight: 14 } as const;

/**
 * Each segment has a flex of 1, so the tabs share the width equally whatever the length of their
 * labels.
 */
const styles = StyleSheet.create({
  tabs: { padding: 3, flexDirection: 'row', borderRadius: radius.md },
  segment: {
    flex: 1,
    minHeight: 56,
    paddingHorizontal: 2,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    borderRadius: 9,
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  count: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 19 },
  label: { ...label, fontFamily: fonts.medium },
  strongLabel: { ...label, fontFamily: fonts.semibold },
});
