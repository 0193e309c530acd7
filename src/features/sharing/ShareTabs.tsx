/*
 * Lays out the head row of the share sheet and holds no state of its own. The caller decides which
 * tabs exist and which one is shown; a choice or a press on the button only goes back through the
 * callbacks.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { type TextKey, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { SheetTabs } from '@/ui/sheet/SheetTabs';
import { radius, spacing, useAppTheme } from '@/ui/theme';
import type { TabKey } from './setup';

/**
 * The `Record` type makes the compiler ask for a label as soon as `TabKey` gains a member.
 */
const LABELS: Record<TabKey, TextKey> = {
  people: 'resourceShare.tabs.people',
  teams: 'teamShare.tab',
  workspace: 'resourceShare.tabs.workspace',
  export: 'exportShare.tab',
};

type Props = {
  /**
   * Tabs are handed on in this order.
   */
  tabs: TabKey[];
  shown: TabKey;
  closeLabel: string;
  onChoose: (tab: TabKey) => void;
  onClose: () => void;
};

/** The head of the sheet: its tabs, and the button that closes it. */
export function ShareTabs({ tabs, shown, closeLabel, onChoose, onClose }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={styles.head}>
      <View style={styles.tabs}>
        <SheetTabs
          tabs={tabs.map((key) => [key, t(LABELS[key])] as const)}
          shown={shown}
          onChoose={onChoose}
        />
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={closeLabel}
        hitSlop={6}
        onPress={onClose}
        style={[styles.close, { backgroundColor: colors.surfaceSoft }]}
      >
        <Ionicons name="close" size={20} color={colors.text} />
      </Pressable>
    </View>
  );
}

/**
 * The tabs take the width that the button leaves. Its 40 points grow to a touch area of 52 through
 * the `hitSlop` of 6 on each side.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, padding: spacing.md },
  tabs: { flex: 1 },
  close: { width: 40, height: 40, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
});
