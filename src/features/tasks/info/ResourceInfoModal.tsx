import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Ionicons } from '@/ui/icons';
import { Modal, Outside } from '@/ui/modal';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { InfoActions, InfoButtons } from './InfoActions';
import { InfoSection, InfoStats } from './InfoFacts';
import type { ResourceInfoAction, ResourceInfoButton, ResourceInfoRow, ResourceInfoStat } from './types';

type Props = {
  visible: boolean;
  heading: string;
  subtitle: string;
  sections?: readonly (readonly ResourceInfoRow[])[];
  stats?: readonly ResourceInfoStat[];
  actions?: readonly ResourceInfoAction[];
  buttons?: readonly ResourceInfoButton[];
  /** Hides the sheet. Actions and buttons don't call it: their own handlers have to. */
  onClose: () => void;
};

/** The facts of one resource, and what can be done with it. */
export function ResourceInfoModal({ visible, onClose, ...sheet }: Props) {
  const { isDark } = useAppTheme();
  return (
    <Modal visible={visible} animationType="fade" onRequestClose={onClose}>
      <View style={[styles.backdrop, { backgroundColor: `rgba(0, 0, 0, ${isDark ? 0.62 : 0.34})` }]}>
        <Outside onPress={onClose} />
        <Sheet {...sheet} onClose={onClose} />
      </View>
    </Modal>
  );
}

function Sheet(props: Omit<Props, 'visible'>) {
  const { heading, subtitle, sections = [], stats = [], actions = [], buttons = [], onClose } = props;
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  return (
    <View
      accessibilityViewIsModal
      style={[
        styles.sheet,
        { backgroundColor: colors.surface, borderColor: colors.border, paddingBottom: Math.max(bottom, 16) },
      ]}
    >
      <View style={[styles.header, { borderBottomColor: colors.border }]}>
        <Ionicons name="information-circle-outline" size={22} color={colors.primary} />
        <View style={styles.titles}>
          <Text accessibilityRole="header" style={[styles.heading, { color: colors.text }]}>
            {heading}
          </Text>
          <Text numberOfLines={1} style={[styles.subtitle, { color: colors.muted }]}>
            {subtitle}
          </Text>
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`${heading} penceresini kapat`}
          onPress={onClose}
          style={styles.close}
        >
          <Ionicons name="close" size={21} color={colors.text} />
        </Pressable>
      </View>
      <ScrollView bounces={false} style={styles.facts}>
        {sections.map((rows, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: sections have no id, and their order is fixed.
          <InfoSection key={index} rows={rows} />
        ))}
        {stats.length > 0 && <InfoStats stats={stats} />}
        {actions.length > 0 && <InfoActions actions={actions} />}
      </ScrollView>
      {buttons.length > 0 && <InfoButtons buttons={buttons} />}
    </View>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'flex-end', padding: spacing.sm },
  sheet: {
    flexShrink: 1,
    borderRadius: 24,
    borderWidth: StyleSheet.hairlineWidth,
    elevation: 8,
    overflow: 'hidden',
  },
  header: {
    minHeight: 64,
    paddingHorizontal: spacing.lg,
    paddingVertical: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  titles: { flex: 1, gap: 2 },
  heading: { fontFamily: fonts.bold, fontSize: 16, lineHeight: 21 },
  subtitle: { fontFamily: fonts.regular, fontSize: 11, lineHeight: 15 },
  close: { width: 36, height: 36, alignSelf: 'flex-start', alignItems: 'center', justifyContent: 'center' },
  facts: { flexGrow: 0, flexShrink: 1 },
});
