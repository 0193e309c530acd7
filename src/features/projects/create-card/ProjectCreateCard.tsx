import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, TextInput, type TextInputInstance, View } from 'react-native';
import { forgetTypedTitles } from '@/data/api';
import type { Id } from '@/data/records';
import { createUnsent } from '@/data/unsent';
import { useTranslation } from '@/i18n';
import { useAppAlert, userErrorMessage } from '@/ui/feedback';
import { useUnsent } from '@/ui/hooks/useUnsent';
import { Ionicons } from '@/ui/icons';
import { componentTokens, createResourceCardStyles, fonts, onPrimary, radius, useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS } from '@/ui/widgets';

const FOCUS_AFTER_MS = 400;

type Props = {
  visible: boolean;
  workspaceId: Id;
  /** Creates the project. The card stays open with its text when that fails. */
  onSubmit: (name: string) => Promise<unknown>;
  onCancel: () => void;
};

/** A cell of the card grid in which a new project gets its name. */
export const ProjectCreateCard = ({ visible, ...props }: Props) => (visible ? <Card {...props} /> : null);

const unsentNames = createUnsent<string>('new-project');

function Card({ workspaceId, onSubmit, onCancel: onCancelled }: Omit<Props, 'visible'>) {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const showAlert = useAppAlert();
  const field = useRef<TextInputInstance>(null);
  const { value: text, write, drop, handOver } = useUnsent(unsentNames, workspaceId, '');
  const [busy, setBusy] = useState(false);
  const name = text.trim();
  const cannotCreate = busy || !name;
  const onCancel = () => {
    forgetTypedTitles();
    drop();
    onCancelled();
  };

  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), FOCUS_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);

  const submit = async () => {
    if (cannotCreate) return;
    setBusy(true);
    try {
      await handOver(onSubmit(name));
      onCancel();
    } catch (error) {
      const title = t('projectCreateCard.createFailed');
      console.error(title, error);
      showAlert(title.replace(/:$/, ''), userErrorMessage(error));
    }
    setBusy(false);
  };

  return (
    <View style={styles.cell}>
      <View style={[createResourceCardStyles(colors, isDark).card, styles.card]}>
        <TextInput
          ref={field}
          value={text}
          onChangeText={(next) => {
            if (!next) forgetTypedTitles();
            write(next);
          }}
          editable={!busy}
          maxLength={FIELD_LIMITS.projectName}
          placeholder={t('projectCreateCard.placeholder')}
          placeholderTextColor={colors.muted}
          accessibilityLabel={t('projectCreateCard.placeholder')}
          returnKeyType="done"
          onSubmitEditing={() => void submit()}
          style={[styles.field, { color: colors.text, backgroundColor: colors.surfaceSoft }]}
        />
        <View style={styles.middle}>
          <Ionicons name="document-text-outline" size={34} color={colors.muted} />
        </View>
        <View style={styles.buttons}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('projectCreateCard.create')}
            aria-busy={busy}
            disabled={cannotCreate}
            hitSlop={5}
            onPress={() => void submit()}
            style={[styles.button, { backgroundColor: colors.primary }, cannotCreate && styles.faded]}
          >
            <Ionicons name={busy ? 'hourglass-outline' : 'checkmark'} size={19} color={onPrimary(colors)} />
          </Pressable>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('projectCreateCard.cancel')}
            disabled={busy}
            hitSlop={5}
            onPress={onCancel}
            style={[styles.button, { backgroundColor: colors.surfaceSoft }]}
          >
            <Ionicons name="close" size={19} color={colors.muted} />
          </Pressable>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { flexGrow: 1, flexBasis: 0, maxWidth: '48.5%', marginBottom: 12 },
  card: { height: 174, padding: 10, borderRadius: radius.lg },
  field: {
    height: 40,
    paddingVertical: 0,
    paddingHorizontal: 10,
    borderRadius: componentTokens.actionRadius,
    fontFamily: fonts.semibold,
    fontSize: 13,
  },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
  button: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  faded: { opacity: 0.4 },
});
