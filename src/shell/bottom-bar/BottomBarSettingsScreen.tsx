import { StatusBar } from 'expo-status-bar';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { PageHeader } from '../PageHeader';
import { AvailablePages } from './AvailablePages';
import { BarPreview } from './BarPreview';
import { BarSwitch } from './BarSwitch';
import { movePage } from './edits';
import { BOTTOM_BAR_SCREENS, type BottomBarPageKey, type BottomBarScreen } from './pages';
import { ResetButton } from './ResetButton';
import { SectionLabel } from './SectionLabel';
import { useBottomBarItems } from './useBottomBarItems';
import { VisiblePages } from './VisiblePages';

/** Here users arrange the pages of the two bottom bars. Every change applies at once. */
export function BottomBarSettingsScreen() {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const insets = useSafeAreaInsets();
  const [screen, setScreen] = useState<BottomBarScreen>(BOTTOM_BAR_SCREENS.HOME);
  const { items, customized, max, min, available, setItems, reset } = useBottomBarItems(screen);
  const isFull = items.length >= max;

  const change = (pages: BottomBarPageKey[] | null) => {
    if (!pages) return;
    hapticFeedback.selection();
    void setItems(pages);
  };

  return (
    <View style={[styles.screen, { backgroundColor: colors.bg }]}>
      <StatusBar style={isDark ? 'light' : 'dark'} />
      <PageHeader
        title={t('bottomBar.title')}
        titleStyle={styles.title}
        backLabel={t('profile.preferences.title')}
        back={{
          size: 40,
          iconSize: 24,
          hitSlop: 6,
          pressedStyle: { borderRadius: radius.md, backgroundColor: colors.selectedSoft },
        }}
        height={52}
        style={styles.header}
      />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.body, { paddingBottom: insets.bottom + spacing.xl }]}
      >
        <BarSwitch selected={screen} onSelect={setScreen} />
        <SectionLabel text={t('bottomBar.preview')} />
        <BarPreview screen={screen} pages={items} />
        <SectionLabel text={t('bottomBar.visible', { count: items.length, max })} />
        <VisiblePages
          pages={items}
          canRemove={items.length > min}
          onMove={(page, by) => change(movePage(items, page, by))}
          onRemove={(page) => change(items.filter((key) => key !== page))}
        />
        <AvailablePages
          pages={available.filter((page) => !items.includes(page))}
          max={max}
          isFull={isFull}
          onAdd={(page) => change([...items, page])}
        />
        <Text style={[styles.hint, { color: colors.muted }]}>
          {t(screen === 'home' ? 'bottomBar.fixedHome' : 'bottomBar.fixedAllNotes')}
        </Text>
        {customized && (
          <ResetButton
            onPress={() => {
              hapticFeedback.light();
              void reset();
            }}
          />
        )}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { borderBottomWidth: 0 },
  title: { fontFamily: fonts.bold, fontSize: 19, lineHeight: 23 },
  body: { gap: spacing.sm, paddingHorizontal: spacing.lg, paddingTop: spacing.sm },
  hint: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17, marginTop: spacing.sm },
});
