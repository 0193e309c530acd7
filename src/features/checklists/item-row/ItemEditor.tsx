import { ActivityIndicator, Pressable, StyleSheet, TextInput } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS, growingField, keepsFocus, submitOnReturn } from '@/ui/widgets';

type FieldProps = {
  text: string;
  compact: boolean;
  onChangeText: (text: string) => void;
  onFinish: () => void;
};

/** The field that replaces an item's text while it is edited. */
export function ItemField({ text, compact, onChangeText, onFinish }: FieldProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <TextInput
      autoFocus
      multiline
      scrollEnabled={false}
      textAlignVertical="top"
      {...submitOnReturn(onFinish)}
      maxLength={Math.max(FIELD_LIMITS.checklistItem, text.length)}
      value={text}
      accessibilityLabel={t('checklistDetail.accessibility.editItem')}
      onChangeText={onChangeText}
      onBlur={onFinish}
      style={[styles.field, compact && styles.compactField, growingField, { color: colors.text }]}
    />
  );
}

type ButtonProps = {
  isUploading: boolean;
  canAddImage: boolean;
  compact: boolean;
  onAddImage: () => void;
  onFinish: () => void;
};

export function ItemEditorButtons({ isUploading, canAddImage, compact, onAddImage, onFinish }: ButtonProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const button = [styles.button, compact && styles.compactButton];
  return (
    <>
      <Pressable
        {...keepsFocus}
        accessibilityRole="button"
        accessibilityLabel={t('checklistDetail.accessibility.addImageToItem')}
        disabled={isUploading || !canAddImage}
        onPress={onAddImage}
        style={[button, !canAddImage && styles.disabled]}
      >
        {isUploading ? (
          <ActivityIndicator size="small" color={colors.primary} />
        ) : (
          <Ionicons name="image-outline" size={19} color={colors.primary} />
        )}
      </Pressable>
      <Pressable
        {...keepsFocus}
        accessibilityRole="button"
        accessibilityLabel={t('checklistDetail.accessibility.saveItemEdit')}
        onPress={onFinish}
        style={button}
      >
        <Ionicons name="checkmark" size={20} color={colors.success} />
      </Pressable>
    </>
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 52,
    margin: 0,
    paddingHorizontal: 0,
    paddingVertical: 7,
    fontFamily: fonts.regular,
    fontSize: 16,
    lineHeight: 22,
  },
  compactField: { minHeight: 40, paddingVertical: 8, fontSize: 14, lineHeight: 20 },
  button: { width: 32, height: 36, alignItems: 'center', justifyContent: 'center' },
  compactButton: { width: 28, height: 36 },
  disabled: { opacity: 0.35 },
});
