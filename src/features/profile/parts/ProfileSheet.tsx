import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Sheet, SheetHeader } from '@/ui/sheet';
import { spacing, useAppTheme } from '@/ui/theme';

type Props = {
  title: string;
  subtitle: string;
  closeLabel: string;
  /** For screen readers: names the area outside the sheet, which closes it. */
  outsideLabel: string;
  busy?: boolean;
  onClose: () => void;
  children: ReactNode;
};

/** The frame that all sheets of the profile share. Render it only while it is open. */
export function ProfileSheet({ title, subtitle, closeLabel, outsideLabel, busy, onClose, children }: Props) {
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  return (
    <Sheet
      visible
      busy={busy}
      animation="slide"
      maxHeight={0.72}
      handle={colors.border}
      backdrop="rgba(0,0,0,0.42)"
      outsideLabel={outsideLabel}
      style={styles.sheet}
      onClose={onClose}
    >
      <SheetHeader title={title} subtitle={subtitle} closeLabel={closeLabel} />
      <ScrollView
        bounces={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.body, { paddingBottom: Math.max(18, bottom) }]}
      >
        {children}
      </ScrollView>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  sheet: { borderTopLeftRadius: 24, borderTopRightRadius: 24 },
  body: { paddingHorizontal: 20, gap: spacing.md },
});
