import { useState } from 'react';
import { ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { Sheet } from '@/ui/sheet';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { confirmsName } from './rules/offer';

type Props = {
  workspaceName: string;
  /** How many people lose access. */
  others: number;
  days: number;
  isBusy: boolean;
  onDelete: (typed: string) => void;
  onClose: () => void;
};

/** Asks the owner to type the workspace's name before it is deleted. */
export function DeleteSheet({ workspaceName, others, days, isBusy, onDelete, onClose }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const [typed, setTyped] = useState('');
  return (
    <Sheet visible busy={isBusy} animation="slide" maxHeight={0.86} handle={colors.border} onClose={onClose}>
      <ScrollView
        bounces={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing.lg }]}
      >
        <Ionicons name="warning-outline" size={38} color={colors.danger} style={styles.icon} />
        <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
          {t('workspaceLifecycle.delete.sheetTitle')}
        </Text>
        <Text style={[styles.text, { color: colors.muted }]}>
          {t('workspaceLifecycle.delete.warning', { members: others, days })}
        </Text>
        <Text style={[styles.label, { color: colors.text }]}>
          {t('workspaceLifecycle.delete.typeName', { name: workspaceName })}
        </Text>
        <TextInput
          accessibilityLabel={t('workspaceLifecycle.delete.typeName', { name: workspaceName })}
          value={typed}
          onChangeText={setTyped}
          placeholder={workspaceName}
          placeholderTextColor={colors.subtleText}
          autoCapitalize="none"
          autoCorrect={false}
          editable={!isBusy}
          style={[
            styles.field,
            { color: colors.text, borderColor: colors.border, backgroundColor: colors.bg },
          ]}
        />
        <View style={styles.buttons}>
          <Button label={t('common.cancel')} disabled={isBusy} onPress={onClose} />
          <View style={styles.wide}>
            <Button
              label={t('workspaceLifecycle.delete.action')}
              color={colors.danger}
              busy={isBusy}
              disabled={!confirmsName(typed, workspaceName)}
              onPress={() => onDelete(typed)}
            />
          </View>
        </View>
      </ScrollView>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  content: { gap: spacing.md, padding: 20 },
  icon: { alignSelf: 'center' },
  title: { textAlign: 'center', fontFamily: fonts.bold, fontSize: 18, lineHeight: 24 },
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 21 },
  label: { marginTop: spacing.sm, fontFamily: fonts.semibold, fontSize: 14, lineHeight: 20 },
  field: {
    minHeight: 48,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
    borderWidth: 1,
    fontFamily: fonts.medium,
    fontSize: 15,
  },
  buttons: { flexDirection: 'row', gap: spacing.sm, marginTop: spacing.sm },
  wide: { flexGrow: 2, flexShrink: 1 },
});
