import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { Sheet, SheetHeader } from '@/ui/sheet';
import { spacing, useAppTheme } from '@/ui/theme';

type Props = {
  title: string;
  titleLines?: number;
  subtitle?: string;
  busy?: boolean;
  /** Shown before the close button. */
  beside?: ReactNode;
  onClose: () => void;
  children: ReactNode;
};

/** The frame of the console's own sheets. Mount it to open it. */
export function ConsoleSheet({ title, titleLines, subtitle, busy, beside, onClose, children }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const closeLabel = t('taskReview.close');
  return (
    <Sheet
      visible
      busy={busy}
      rises
      maxHeight={0.88}
      handle={colors.border}
      outsideLabel={closeLabel}
      onClose={onClose}
    >
      <SheetHeader
        title={title}
        titleLines={titleLines}
        subtitle={subtitle}
        subtitleLines={1}
        closeLabel={closeLabel}
      >
        {beside}
      </SheetHeader>
      <ScrollView
        bounces={false}
        style={styles.body}
        contentContainerStyle={[styles.content, { paddingBottom: Math.max(bottom, spacing.lg) }]}
      >
        {children}
      </ScrollView>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { flexGrow: 0, flexShrink: 1 },
  content: { gap: spacing.md, paddingHorizontal: 20 },
});
