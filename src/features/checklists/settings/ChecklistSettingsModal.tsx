import { Pressable, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { CompletionMode } from '@/data/records';
import { normalizeLanguage, upperIn, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { Modal, Outside } from '@/ui/modal';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { SaveTitleButton, type TitleEditing, TitleField } from '../header/TitleField';

type Props = TitleEditing & {
  visible: boolean;
  canEdit: boolean;
  showName?: boolean;
  completionMode: CompletionMode;
  canChangeCompletionMode: boolean;
  onCancelTitleEdit: () => void;
  /** Also called for the mode that is already set. */
  onChangeCompletionMode: (mode: CompletionMode) => void;
  onClose: () => void;
};

/** A checklist's name, and how it is completed. */
export function ChecklistSettingsModal({ visible, onClose, showName = true, ...props }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { height } = useWindowDimensions();
  return (
    <Modal visible={visible} animationType="fade" onRequestClose={onClose}>
      <View style={styles.layer}>
        <Outside onPress={onClose} />
        <View
          accessibilityViewIsModal
          style={[styles.card, { maxHeight: height * 0.82, backgroundColor: colors.surface }]}
        >
          <View style={styles.header}>
            <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
              {t('checklistDetail.settings.title')}
            </Text>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={t('taskLinks.accessibility.closePicker')}
              hitSlop={6}
              onPress={onClose}
              style={[styles.close, { backgroundColor: colors.surfaceSoft }]}
            >
              <Ionicons name="close" size={19} color={colors.text} />
            </Pressable>
          </View>
          <ScrollView bounces={false} keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
            {showName && <NameSection {...props} />}
            <Label text={t('checklistDetail.settings.completionType')} isFirst={!showName} />
            {(['shared', 'individual'] as const).map((mode) => (
              <ModeCard key={mode} mode={mode} {...props} />
            ))}
            {!props.canChangeCompletionMode && (
              <Text style={[styles.description, { color: colors.muted }]}>
                {t('checklistDetail.settings.ownerOnly')}
              </Text>
            )}
          </ScrollView>
        </View>
      </View>
    </Modal>
  );
}

function Label({ text, isFirst }: { text: string; isFirst: boolean }) {
  const { i18n } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <Text style={[styles.label, !isFirst && styles.next, { color: colors.muted }]}>
      {upperIn(normalizeLanguage(i18n.language), text)}
    </Text>
  );
}

function NameSection({
  canEdit,
  onCancelTitleEdit,
  ...title
}: TitleEditing & Pick<Props, 'canEdit' | 'onCancelTitleEdit'>) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <>
      <Label isFirst text={t('checklistDetail.settings.name')} />
      {title.titleEditing ? (
        <View style={styles.editor}>
          <TitleField {...title} />
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('checklistDetail.accessibility.cancelTitleEdit')}
            disabled={title.titleSaving}
            hitSlop={6}
            onPress={onCancelTitleEdit}
            style={styles.cancel}
          >
            <Ionicons name="close" size={20} color={colors.muted} />
          </Pressable>
          <SaveTitleButton {...title} />
        </View>
      ) : (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('checklistDetail.accessibility.editName')}
          disabled={!canEdit}
          onPress={title.onStartTitleEdit}
          style={[styles.name, { borderColor: colors.border, backgroundColor: colors.surfaceSoft }]}
        >
          <Text numberOfLines={2} style={[styles.nameText, { color: colors.text }]}>
            {title.title}
          </Text>
          {canEdit && <Ionicons name="create-outline" size={18} color={colors.primary} />}
        </Pressable>
      )}
    </>
  );
}

type ModeProps = { mode: CompletionMode } & Pick<
  Props,
  'completionMode' | 'canChangeCompletionMode' | 'onChangeCompletionMode'
>;

function ModeCard({ mode, completionMode, canChangeCompletionMode, onChangeCompletionMode }: ModeProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const isChosen = mode === completionMode;
  return (
    <Pressable
      accessibilityRole="radio"
      aria-checked={isChosen}
      disabled={!canChangeCompletionMode}
      onPress={() => onChangeCompletionMode(mode)}
      style={[
        styles.mode,
        { borderColor: colors.border },
        isChosen && { borderColor: colors.primary, backgroundColor: colors.surfaceSoft },
        !canChangeCompletionMode && styles.disabled,
      ]}
    >
      <Ionicons
        name={isChosen ? 'radio-button-on' : 'radio-button-off'}
        size={20}
        color={isChosen ? colors.primary : colors.muted}
      />
      <View style={styles.texts}>
        <Text style={[styles.nameText, { color: colors.text }]}>
          {t(`checklistDetail.completionMode.${mode}.title`)}
        </Text>
        <Text style={[styles.description, { color: colors.muted }]}>
          {t(`checklistDetail.completionMode.${mode}.description`)}
        </Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  layer: {
    flex: 1,
    padding: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  card: { width: '100%', maxWidth: 420, borderRadius: radius.xl, overflow: 'hidden' },
  header: {
    paddingTop: spacing.lg,
    paddingHorizontal: spacing.lg,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
  },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 18, lineHeight: 24 },
  close: { width: 36, height: 36, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
  body: { padding: spacing.lg, gap: spacing.sm },
  label: { fontFamily: fonts.bold, fontSize: 11, lineHeight: 15, letterSpacing: 0.6 },
  next: { marginTop: spacing.md },
  editor: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  cancel: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  name: {
    minHeight: 44,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderRadius: radius.md,
    borderWidth: StyleSheet.hairlineWidth,
  },
  nameText: { flex: 1, minWidth: 0, fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
  mode: {
    padding: spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    borderRadius: radius.md,
    borderWidth: 1,
  },
  texts: { flex: 1, gap: 2 },
  description: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
  disabled: { opacity: 0.55 },
});
