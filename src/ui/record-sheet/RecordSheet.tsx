import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { normalizeLanguage, upperIn, useTranslation } from '@/i18n';
import { Ionicons } from '../icons';
import { SheetWindow, sheetShape } from '../modal';
import { fonts, radius, spacing, useAppTheme } from '../theme';

type Props = {
  visible: boolean;
  /** What the sheet is for, above the name of the record. */
  eyebrow: string;
  title?: string;
  closeLabel: string;
  /** While busy, nothing closes the sheet. */
  busy?: boolean;
  onClose: () => void;
  children: ReactNode;
};

/** The bottom sheet in which one record is worked on; it rises above the keyboard. */
export function RecordSheet(props: Props) {
  const { visible, eyebrow, title, closeLabel, busy = false, onClose, children } = props;
  const { i18n } = useTranslation();
  const { colors } = useAppTheme();
  const insets = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const close = () => {
    if (!busy) onClose();
  };
  return (
    <SheetWindow visible={visible} onClose={close}>
      <View
        accessibilityViewIsModal
        style={[styles.sheet, { maxHeight: height * 0.88, backgroundColor: colors.surface }]}
      >
        <View style={[styles.handle, { backgroundColor: colors.border }]} />
        <View style={styles.header}>
          <View style={styles.titles}>
            <Text style={[styles.eyebrow, { color: colors.muted }]}>
              {upperIn(normalizeLanguage(i18n.language), eyebrow)}
            </Text>
            <Text accessibilityRole="header" numberOfLines={2} style={[styles.title, { color: colors.text }]}>
              {title}
            </Text>
          </View>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={closeLabel}
            disabled={busy}
            hitSlop={6}
            onPress={close}
            style={[styles.close, { backgroundColor: colors.surfaceSoft }]}
          >
            <Ionicons name="close" size={19} color={colors.text} />
          </Pressable>
        </View>
        <ScrollView
          bounces={false}
          keyboardShouldPersistTaps="handled"
          style={styles.body}
          contentContainerStyle={[styles.content, { paddingBottom: Math.max(insets.bottom, spacing.lg) }]}
        >
          {children}
        </ScrollView>
      </View>
    </SheetWindow>
  );
}

const styles = StyleSheet.create({
  sheet: { ...sheetShape, flexShrink: 1 },
  handle: { width: 36, height: 4, marginTop: spacing.sm, borderRadius: 2, alignSelf: 'center' },
  header: {
    paddingTop: spacing.lg,
    paddingBottom: spacing.md,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: spacing.md,
  },
  titles: { flex: 1, gap: 3 },
  eyebrow: { fontFamily: fonts.bold, fontSize: 11, lineHeight: 15, letterSpacing: 0.6 },
  title: { fontFamily: fonts.bold, fontSize: 18, lineHeight: 24 },
  close: { width: 36, height: 36, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
  body: { flexGrow: 0, flexShrink: 1 },
  content: { gap: spacing.md, paddingHorizontal: 20 },
});
