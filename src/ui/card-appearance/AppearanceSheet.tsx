import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppTheme } from '@/ui/theme';
import { Sheet, SheetHeader } from '../sheet';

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
  return (
    <Sheet
      visible={visible}
      busy={busy}
      rises
      maxHeight={0.94}
      style={{ paddingBottom: Math.max(insets.bottom, 16), backgroundColor: colors.card }}
      onClose={onClose}
    >
      <SheetHeader
        title={t('projectCardAppearance.title')}
        titleStyle={styles.title}
        subtitle={t('projectCardAppearance.subtitle')}
        closeLabel={t('projectCardAppearance.close')}
        closeColor={colors.selectedSoft}
        style={styles.header}
      />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
      >
        {children}
      </ScrollView>
      {actions}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  header: { paddingTop: 20, paddingBottom: 14 },
  title: { lineHeight: 23 },
  content: { gap: 18, paddingHorizontal: 20, paddingBottom: 18 },
});
