import { useState } from 'react';
import { StyleSheet, Text, TextInput } from 'react-native';
import { useTranslation } from '@/i18n';
import { useDraftFocus } from '@/ui/hooks/useDraftFocus';
import { useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS, growingField } from '@/ui/widgets';
import { inlineText } from './inline-text';

type Props = {
  text: string;
  title: string;
  onChange: (text: string) => void;
  onFocus?: () => void;
  onLeft: () => void;
};

/** The field for editing a note within its task. */
export function InlineField({ text, title, onChange, onFocus, onLeft }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { field, onBlur } = useDraftFocus(true, onLeft);
  const [isHintShown, setHintShown] = useState(false);
  // Uncontrolled: a late render must not overwrite what the user has typed in the meantime.
  const [startText] = useState(text);
  return (
    <>
      <TextInput
        ref={field}
        multiline
        scrollEnabled={false}
        textAlignVertical="top"
        maxLength={FIELD_LIMITS.noteContent}
        defaultValue={startText}
        placeholder={t('taskLinks.notePlaceholder')}
        placeholderTextColor={colors.subtleText}
        accessibilityLabel={title || t('taskLinks.untitledNote')}
        onChangeText={(next) => {
          setHintShown(false);
          onChange(next);
        }}
        onFocus={() => {
          setHintShown(true);
          onFocus?.();
        }}
        onBlur={() => {
          setHintShown(false);
          onBlur();
        }}
        onTouchStart={(event) => event.stopPropagation()}
        style={[inlineText.text, styles.field, growingField, { color: colors.text }]}
      />
      {isHintShown && text !== '' && (
        <Text style={[inlineText.text, { color: colors.subtleText, pointerEvents: 'none' }]}>
          {t('taskLinks.notePlaceholder')}
        </Text>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  field: { margin: 0, paddingHorizontal: 0 },
});
