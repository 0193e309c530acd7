import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Modal } from '@/ui/modal';
import { spacing } from '@/ui/theme';
import type { PickerStyles } from './picker-styles';

type Props = {
  visible: boolean;
  title: string;
  styles: PickerStyles;
  /** The header's buttons are as large as their texts. */
  compactActions?: boolean;
  /** What a screen reader says for the buttons, in place of their texts. */
  cancelLabel?: string;
  doneLabel?: string;
  onClose: () => void;
  onDone: () => void;
  children: ReactNode;
};

/** The sheet that slides up with Cancel, a title and Done above a picker, which scrolls if it is too high. */
export function PickerSheet(props: Props) {
  const { visible, title, styles, compactActions, cancelLabel, doneLabel, onClose, onDone, children } = props;
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const action = compactActions ? undefined : styles.headerAction;

  return (
    <Modal visible={visible} animationType="slide" onRequestClose={onClose}>
      <View style={[styles.backdrop, { paddingTop: Math.max(insets.top, spacing.sm) }]}>
        <Pressable style={styles.outside} onPress={onClose} accessible={false} focusable={false} />
        <View
          style={[styles.sheet, { paddingBottom: Math.max(insets.bottom, spacing.lg) }]}
          accessibilityViewIsModal
        >
          <View style={styles.header}>
            <Pressable
              style={action}
              onPress={onClose}
              hitSlop={spacing.md}
              accessibilityRole="button"
              accessibilityLabel={cancelLabel}
            >
              <Text style={styles.cancel}>{t('common.cancel')}</Text>
            </Pressable>
            <Text style={styles.title} accessibilityRole="header">
              {title}
            </Text>
            <Pressable
              style={[action, !compactActions && styles.headerActionEnd]}
              onPress={onDone}
              hitSlop={spacing.md}
              accessibilityRole="button"
              accessibilityLabel={doneLabel}
            >
              <Text style={styles.done}>{t('dateTimePicker.done')}</Text>
            </Pressable>
          </View>
          <ScrollView keyboardShouldPersistTaps="handled">{children}</ScrollView>
        </View>
      </View>
    </Modal>
  );
}
