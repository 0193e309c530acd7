import { useLayoutEffect, useState } from 'react';
import { StyleSheet, Text, TextInput } from 'react-native';
import { useTranslation } from '@/i18n';
import { useDraftFocus } from '@/ui/hooks/useDraftFocus';
import { useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS, growingField } from '@/ui/widgets';
import { inlineText } from './inline-text';
import { type Selection, selectionAfter } from './selection-after';

type Props = {
  text: string;
  /** Changes when others have changed the text: then a new field opens with theirs. */
  start: string;
  title: string;
  onChange: (text: string) => void;
  onFocus?: () => void;
  onLeft: () => void;
};

/** What a new field begins with. It is given the selection only once: from then on the user moves it. */
type Opened = { start: string; text: string; selection?: Selection };

/** The field for editing a note within its task. */
export function InlineField({ text, start, title, onChange, onFocus, onLeft }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { field, onBlur } = useDraftFocus(true, onLeft);
  const [isHintShown, setHintShown] = useState(false);
  const [typed, setTyped] = useState({ text, selection: { start: text.length, end: text.length } });
  // Uncontrolled: a late render must not overwrite what the user has typed in the meantime.
  const [opened, setOpened] = useState<Opened>({ start, text });
  if (opened.start !== start) {
    const selection = selectionAfter(typed.text, typed.selection, text);
    setOpened({ start, text, selection });
    setTyped({ text, selection });
  }
  useLayoutEffect(() => {
    if (!opened.selection) return;
    // At once, so that no letter is lost.
    field.current?.focus();
    setOpened({ start: opened.start, text: opened.text });
  }, [field, opened]);
  return (
    <>
      <TextInput
        key={opened.start}
        ref={field}
        multiline
        scrollEnabled={false}
        textAlignVertical="top"
        // A text that is longer already isn’t cut.
        maxLength={Math.max(FIELD_LIMITS.noteContent, text.length)}
        defaultValue={opened.text}
        selection={opened.selection}
        placeholder={t('taskLinks.notePlaceholder')}
        placeholderTextColor={colors.subtleText}
        accessibilityLabel={title || t('taskLinks.untitledNote')}
        onChangeText={(next) => {
          setHintShown(false);
          setTyped(({ selection }) => ({ text: next, selection }));
          onChange(next);
        }}
        onSelectionChange={({ nativeEvent: { selection } }) => setTyped(({ text }) => ({ text, selection }))}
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
