import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, { SlideInDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { SheetWindow, sheetShape } from '../modal';

type Props = {
  visible: boolean;
  /** While saving, nothing closes the sheet. */
  busy: boolean;
  onClose: () => void;
  actions: ReactNode;
  children: ReactNode;
};

export function AppearanceSheet({ visible, busy, onClose, actions, children }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const insets = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const close = () => {
    if (!busy) onClose();
  };
  return (
    <SheetWindow visible={visible} onClose={close}>
      <Animated.View
        entering={SlideInDown.duration(260)}
        accessibilityViewIsModal
        style={[
          styles.sheet,
          {
            maxHeight: height * 0.94,
            paddingBottom: Math.max(insets.bottom, 16),
            backgroundColor: colors.card,
          },
        ]}
      >
        <View style={styles.header}>
          <View style={styles.titles}>
            <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
              {t('projectCardAppearance.title')}
            </Text>
            <Text style={[styles.subtitle, { color: colors.muted }]}>
              {t('projectCardAppearance.subtitle')}
            </Text>
          </View>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('projectCardAppearance.close')}
            disabled={busy}
            hitSlop={6}
            onPress={close}
            style={[styles.close, { backgroundColor: colors.selectedSoft }]}
          >
            <Ionicons name="close" size={19} color={colors.text} />
          </Pressable>
        </View>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.content}
        >
          {children}
        </ScrollView>
        {actions}
      </Animated.View>
    </SheetWindow>
  );
}

const styles = StyleSheet.create({
  sheet: sheetShape,
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.md, padding: 20, paddingBottom: 14 },
  titles: { flex: 1, gap: 3 },
  title: { fontFamily: fonts.bold, fontSize: 18, lineHeight: 23 },
  subtitle: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
  close: { width: 36, height: 36, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
  content: { gap: 18, paddingHorizontal: 20, paddingBottom: 18 },
});
