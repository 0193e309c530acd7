import { useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, TextInput, type TextStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { useDraftFocus } from '@/ui/hooks/useDraftFocus';
import { fonts, useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS, growingField } from '@/ui/widgets';
import { createDraft, type DraftOutcome } from './draft';

type Props = DraftOutcome & {
  style?: StyleProp<TextStyle>;
  initialText?: string;
  /** Takes the focus on mount, which opens the keyboard. */
  takesFocus?: boolean;
  /** Set while the text is being saved: anything typed then would be lost. */
  readOnly?: boolean;
  /** Each new number finishes the draft. */
  finishRequest?: number;
  /** For callers that keep the text in case the field unmounts before the draft is finished. */
  onChangeText?: (text: string) => void;
  onFocus?: () => void;
};

/** The field for writing a new note, before the note is created. */
export function NoteInlineDraft({
  style,
  initialText = '',
  takesFocus = true,
  readOnly = false,
  finishRequest = 0,
  onChangeText,
  onFocus,
  onCommit,
  onCancel,
}: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [draft] = useState(() => createDraft(initialText));
  const { field, onBlur } = useDraftFocus(takesFocus, draft.finish);
  const requestAtFirst = useRef(finishRequest);

  useEffect(() => draft.handTo({ onCommit, onCancel }), [draft, onCommit, onCancel]);
  useEffect(() => {
    if (finishRequest && finishRequest !== requestAtFirst.current) draft.finish();
  }, [draft, finishRequest]);

  return (
    <TextInput
      ref={field}
      multiline
      readOnly={readOnly}
      scrollEnabled={false}
      textAlignVertical="top"
      maxLength={FIELD_LIMITS.noteContent}
      defaultValue={initialText}
      placeholder={t('taskLinks.notePlaceholder')}
      placeholderTextColor={colors.subtleText}
      accessibilityLabel={t('taskLinks.addNote')}
      onChangeText={(text) => {
        draft.change(text);
        onChangeText?.(text);
      }}
      onFocus={onFocus}
      onBlur={onBlur}
      // Otherwise the row around the field would handle the touch as a press.
      onTouchStart={(event) => event.stopPropagation()}
      style={[styles.field, growingField, style, { color: colors.text }]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 38,
    margin: 0,
    paddingHorizontal: 0,
    paddingVertical: 8.5,
    fontFamily: fonts.regular,
    fontSize: 15,
    lineHeight: 21,
  },
});
