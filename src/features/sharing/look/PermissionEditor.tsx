import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ResourceAction } from '@/data/records';
import { useTranslation } from '@/i18n';
import { radius, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { PermissionChips } from './PermissionChips';

type Props = {
  offered: readonly ResourceAction[];
  chosen: readonly ResourceAction[];
  /** An action of the sheet is running, this editor's or another. */
  disabled: boolean;
  isSaving: boolean;
  onChange: (chosen: ResourceAction[]) => void;
  onCancel: () => void;
  onSave: () => void;
  children?: ReactNode;
};

/** Edits the rights of a person or team, below their row. */
export function PermissionEditor({ disabled, isSaving, onCancel, onSave, children, ...chips }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={[styles.editor, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      <PermissionChips {...chips} disabled={disabled} />
      {children}
      <View style={styles.buttons}>
        <Button label={t('common.cancel')} disabled={disabled} onPress={onCancel} />
        <Button
          label={t('resourceShare.save')}
          color={colors.primary}
          busy={isSaving}
          disabled={disabled}
          onPress={onSave}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { gap: spacing.md, padding: spacing.md, borderWidth: 1, borderRadius: radius.lg },
  buttons: { flexDirection: 'row', gap: spacing.sm },
});
