/*
 * Draws the fields for inviting somebody by email with a chosen role. Address and role live in
 * `form`, which the settings page creates, so they outlast this component. Both the keyboard's
 * submit key and the button end in `form.send`.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { TextLine } from '../../parts/TextLine';
import { RoleTabs } from './RoleTabs';
import type { InvitationFormState } from './useInvitationForm';

export function InvitationForm({ form, isBusy }: { form: InvitationFormState; isBusy: boolean }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // These are controlled values: nothing is copied into local state, so a change made by the
  // form's hook shows here at once.
  const { email, setEmail, choice, setChoice } = form.invitation;
  return (
    <View style={styles.form}>
      <TextLine
        icon="mail-outline"
        autoFocus
        keyboardType="email-address"
        autoComplete="email"
        placeholder={t('workspaceSettings.members.emailPlaceholder')}
        value={email}
        onChangeText={setEmail}
        onSubmitEditing={() => void form.send()}
      />
      <RoleTabs value={choice} onChange={setChoice} />
      <Button
        label={t('workspaceSettings.actions.sendInvitation')}
        color={colors.primary}
        disabled={isBusy}
        onPress={() => void form.send()}
      />
    </View>
  );
}

/**
 * `isBusy` disables only the button; the keyboard's submit key still calls `send`.
 */
const styles = StyleSheet.create({ form: { gap: spacing.md, paddingVertical: spacing.md } });
