import { ScrollView, StyleSheet, Text, TextInput, type TextInputProps, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { api, type WorkspaceTeam } from '@/data/api';
import { createUnsent } from '@/data/unsent';
import { useTranslation } from '@/i18n';
import { useUnsent } from '@/ui/hooks/useUnsent';
import { Sheet, SheetHeader } from '@/ui/sheet';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { ColorChoice } from './ColorChoice';
import { TEAM_COLORS } from './colors';

export type TeamFields = { name: string; description: string; color: string };

/** Only the edited fields: the others may change elsewhere before the form is opened again. */
const unsentFields = createUnsent<Partial<TeamFields>>('team');

const trimmed = (fields: Partial<TeamFields>): Partial<TeamFields> =>
  Object.fromEntries(Object.entries(fields).map(([field, text]) => [field, text.trim()]));

type Props = {
  workspaceId: string;
  /** Undefined for a new team. */
  team?: WorkspaceTeam;
  working: boolean;
  onClose: () => void;
  /** Gets only what was edited; for a new team, all. Calls `onSaved` once the server has accepted it. */
  onSubmit: (fields: Partial<TeamFields>, onSaved: () => void) => void;
};

export function TeamFormSheet({ workspaceId, team, working, onClose, onSubmit }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const { value, write, forget, drop } = useUnsent(unsentFields, team?.id ?? `new:${workspaceId}`, {});
  const { name = team?.name ?? '', description = team?.description ?? '' } = value;
  const color = value.color ?? (team?.color || TEAM_COLORS[0]);
  const canSubmit = name.trim() !== '';
  const submit = () => {
    if (!canSubmit || working) return;
    const fields = team ? value : { name, description, color };
    if (Object.keys(fields).length === 0) return onClose();
    onSubmit(trimmed(fields), forget);
  };
  const giveUp = () => {
    drop();
    if (!team) api.forgetTypedTeam(workspaceId);
    onClose();
  };
  return (
    <Sheet
      visible
      busy={working}
      animation="slide"
      maxHeight={0.9}
      handle={colors.border}
      outsideLabel={t('common.cancel')}
      onClose={onClose}
    >
      <SheetHeader
        title={t(team ? 'workspaceTeams.form.editTitle' : 'workspaceTeams.form.createTitle')}
        closeLabel={t('workspaceTeams.form.cancel')}
      />
      <ScrollView
        bounces={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing.lg }]}
      >
        <Field
          autoFocus
          label={t('workspaceTeams.form.name')}
          placeholder={t('workspaceTeams.form.namePlaceholder')}
          maxLength={80}
          value={name}
          readOnly={working}
          onChangeText={(text) => write({ ...value, name: text })}
        />
        <Field
          multiline
          label={t('workspaceTeams.form.description')}
          placeholder={t('workspaceTeams.form.descriptionPlaceholder')}
          maxLength={500}
          value={description}
          readOnly={working}
          onChangeText={(text) => write({ ...value, description: text })}
        />
        <ColorChoice
          label={t('workspaceTeams.form.color')}
          value={color}
          onChange={(next) => write({ ...value, color: next })}
        />
        <View style={styles.buttons}>
          <Button label={t('workspaceTeams.form.cancel')} disabled={working} onPress={giveUp} />
          <Button
            label={t(team ? 'workspaceTeams.form.save' : 'workspaceTeams.form.create')}
            color={colors.primary}
            busy={working}
            disabled={!canSubmit}
            onPress={() => void submit()}
          />
        </View>
      </ScrollView>
    </Sheet>
  );
}

function Field({ label, multiline = false, ...field }: TextInputProps & { label: string }) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.group}>
      <Text style={[styles.label, { color: colors.muted }]}>{label}</Text>
      <TextInput
        accessibilityLabel={label}
        placeholderTextColor={colors.subtleText}
        multiline={multiline}
        {...field}
        style={[
          styles.field,
          multiline && styles.tall,
          { color: colors.text, borderColor: colors.border, backgroundColor: colors.bg },
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: spacing.lg, paddingHorizontal: 20 },
  group: { gap: spacing.xs },
  label: { fontFamily: fonts.medium, fontSize: 13, lineHeight: 18 },
  field: {
    minHeight: 48,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderRadius: radius.md,
    borderWidth: 1,
    fontFamily: fonts.regular,
    fontSize: 15,
  },
  tall: { minHeight: 84, textAlignVertical: 'top' },
  buttons: { flexDirection: 'row', gap: spacing.sm },
});
