/*
 * Wraps the picker's content in a sheet with a translated title and a labelled close button. It
 * keeps no state: the parent owns `visible` and has to clear it in `onClose`.
 */
import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { Sheet, SheetHeader } from '@/ui/sheet';
import { spacing } from '@/ui/theme';

type Props = { visible: boolean; onClose: () => void; children: ReactNode };

/** The frame of the picker, which rises from the lower edge. */
export function PickerFrame({ visible, onClose, children }: Props) {
  const { t } = useTranslation();
  // Becomes the sheet's lower padding, so the end of the content stays clear of the system's area
  // at the screen edge.
  const { bottom } = useSafeAreaInsets();
  return (
    <Sheet
      visible={visible}
      animation="none"
      rises
      height={0.78}
      style={{ paddingHorizontal: spacing.lg, paddingBottom: bottom }}
      onClose={onClose}
    >
      <SheetHeader
        title={t('taskLinks.picker.title')}
        closeLabel={t('taskLinks.accessibility.closePicker')}
        roundClose
        style={{ alignItems: 'center', paddingBottom: spacing.lg, paddingHorizontal: 0 }}
      />
      {children}
    </Sheet>
  );
}
