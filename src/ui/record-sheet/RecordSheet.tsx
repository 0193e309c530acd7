import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Sheet, SheetHeader, usePutAside } from '../sheet';
import { spacing, useAppTheme } from '../theme';

type Props = {
  visible: boolean;
  /** What the sheet is for, above the name of the record. */
  eyebrow: string;
  eyebrowColor?: string;
  title?: string;
  closeLabel: string;
  /** While busy, nothing closes the sheet. */
  busy?: boolean;
  /** The phone's back button or gesture hides even a busy sheet. */
  backAlwaysCloses?: boolean;
  onClose: () => void;
  children: ReactNode;
};

/** The bottom sheet in which one record is worked on. */
export function RecordSheet(props: Props) {
  const { visible, busy = false, backAlwaysCloses, onClose, children, ...header } = props;
  const { colors } = useAppTheme();
  const insets = useSafeAreaInsets();
  const { isPutAside, close } = usePutAside(busy, onClose);
  return (
    <Sheet
      visible={visible && !isPutAside}
      busy={busy}
      backAlwaysCloses={backAlwaysCloses}
      maxHeight={0.88}
      handle={colors.border}
      onClose={close}
    >
      <SheetHeader {...header} titleLines={2} />
      <ScrollView
        bounces={false}
        keyboardShouldPersistTaps="handled"
        style={styles.body}
        contentContainerStyle={[styles.content, { paddingBottom: Math.max(insets.bottom, spacing.lg) }]}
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
