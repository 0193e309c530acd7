import type { Ref } from 'react';
import type { TextInputInstance } from 'react-native';
import {
  ActivityIndicator,
  Pressable,
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextStyle,
} from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS } from '@/ui/widgets';

/** The state of editing a checklist's name, shared by the two places where the name can be edited. */
export type TitleEditing = {
  title: string;
  titleEditing: boolean;
  titleDraft: string;
  titleSaving: boolean;
  titleInputRef: Ref<TextInputInstance>;
  onChangeTitleDraft: (text: string) => void;
  onStartTitleEdit: () => void;
  onFinishTitleEdit: () => void;
};

type Props = TitleEditing & { style?: StyleProp<TextStyle> };

export function TitleField({ style, ...title }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <TextInput
      ref={title.titleInputRef}
      autoFocus
      selectTextOnFocus
      readOnly={title.titleSaving}
      value={title.titleDraft}
      maxLength={Math.max(FIELD_LIMITS.checklistName, title.title.length)}
      returnKeyType="done"
      submitBehavior="submit"
      placeholder={t('checklistDetail.settings.namePlaceholder')}
      placeholderTextColor={colors.subtleText}
      accessibilityLabel={t('checklistDetail.accessibility.editName')}
      onChangeText={title.onChangeTitleDraft}
      onSubmitEditing={title.onFinishTitleEdit}
      style={[
        styles.field,
        { color: colors.text, borderColor: colors.border, backgroundColor: colors.surfaceSoft },
        style,
      ]}
    />
  );
}

export function SaveTitleButton({
  titleDraft,
  titleSaving,
  onFinishTitleEdit,
}: Pick<TitleEditing, 'titleDraft' | 'titleSaving' | 'onFinishTitleEdit'>) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const isReady = titleDraft.trim() !== '' && !titleSaving;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('checklistDetail.accessibility.saveTitle')}
      aria-busy={titleSaving}
      disabled={!isReady}
      hitSlop={6}
      onPress={onFinishTitleEdit}
      style={[styles.save, !isReady && styles.disabled]}
    >
      {titleSaving ? (
        <ActivityIndicator size="small" color={colors.success} />
      ) : (
        <Ionicons name="checkmark" size={20} color={colors.success} />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: 38,
    paddingVertical: 0,
    paddingHorizontal: 10,
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
    fontFamily: fonts.bold,
    fontSize: 16,
  },
  save: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.35 },
});
