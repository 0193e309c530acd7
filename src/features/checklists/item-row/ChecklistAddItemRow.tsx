import { Image } from 'expo-image';
import { type Ref, useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, type TextInputInstance, View } from 'react-native';
import { useTranslation } from '@/i18n';
import type { PickedImage } from '@/platform/pictures/image-picker';
import { Ionicons } from '@/ui/icons';
import { fonts, onPrimary, useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS, growingField, hapticFeedback, keepsFocus, submitOnReturn } from '@/ui/widgets';

type Props = {
  /** Shows the open field. Otherwise the row is a button that opens it. */
  editing: boolean;
  /** Pinned below the list instead of being its last row. */
  docked?: boolean;
  compact?: boolean;
  bottomInset?: number;
  text: string;
  pendingImage: PickedImage | null;
  onChangeText: (text: string) => void;
  onSubmit: () => void;
  onActivate: () => void;
  onFocus?: () => void;
  onBlur?: () => void;
  onSelectImage: () => void;
  onClearImage: () => void;
  inputRef?: Ref<TextInputInstance>;
};

/** Joins pasted lines into one, with spaces between them. */
const onOneLine = (text: string) =>
  text
    .split(/[\r\n]+/)
    .filter(Boolean)
    .join(' ');

/** The last row of a list, in which new items are typed. */
export function ChecklistAddItemRow(props: Props) {
  const { editing, docked = false, compact = false, bottomInset = 0, text, onSubmit } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const placeholder = t('checklistDetail.newItemPlaceholder');
  const column = [styles.column, compact && styles.compactColumn];
  const type = [styles.text, compact && styles.compactText];
  return (
    <View
      style={[
        styles.row,
        compact && styles.compactRow,
        { borderColor: colors.border },
        docked ? [styles.docked, { backgroundColor: colors.bg }] : styles.inList,
        !compact && styles.inset,
        docked && !editing && { paddingBottom: bottomInset },
        !docked && !editing && styles.resting,
      ]}
    >
      <View style={[column, styles.glyph]}>
        <Ionicons name="add" size={compact ? 18 : 23} color={colors.subtleText} />
      </View>
      {editing ? (
        <TextInput
          ref={props.inputRef}
          autoFocus
          multiline
          scrollEnabled={false}
          {...submitOnReturn(onSubmit, { keepsFocus: true })}
          maxLength={FIELD_LIMITS.checklistItem}
          value={text}
          placeholder={placeholder}
          placeholderTextColor={colors.subtleText}
          accessibilityLabel={placeholder}
          onChangeText={(typed) => props.onChangeText(onOneLine(typed))}
          onFocus={props.onFocus}
          onBlur={props.onBlur}
          style={[styles.field, type, growingField, { color: colors.text }]}
        />
      ) : (
        <Pressable accessibilityRole="button" onPress={props.onActivate} style={[column, styles.line]}>
          <Text numberOfLines={2} style={[type, { color: text ? colors.text : colors.subtleText }]}>
            {text || placeholder}
          </Text>
        </Pressable>
      )}
      <ImageButton {...props} compact={compact} />
      {text.trim() !== '' && (
        <Pressable
          {...keepsFocus}
          accessibilityRole="button"
          accessibilityLabel={t('checklistDetail.accessibility.addItem')}
          onPress={() => {
            hapticFeedback.light();
            onSubmit();
          }}
          style={[styles.send, compact && styles.compactSend, { backgroundColor: colors.primary }]}
        >
          <Ionicons name="arrow-up" size={compact ? 15 : 18} color={onPrimary(colors)} />
        </Pressable>
      )}
    </View>
  );
}

function ImageButton({ pendingImage, compact, onSelectImage, onClearImage }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [failed, setFailed] = useState<string | null>(null);
  const uri = pendingImage?.uri;
  const isShown = typeof uri === 'string' && uri !== '' && uri !== failed;
  return (
    <Pressable
      {...keepsFocus}
      accessibilityRole="button"
      accessibilityLabel={t(
        `checklistDetail.accessibility.${pendingImage ? 'changeSelectedImage' : 'addImageToNewItem'}`,
      )}
      accessibilityHint={pendingImage ? t('checklistDetail.accessibility.removeImageHint') : undefined}
      onPress={onSelectImage}
      onLongPress={onClearImage}
      style={[styles.image, compact && styles.compactColumn]}
    >
      {isShown ? (
        <View style={[styles.thumbnail, { borderColor: colors.primary }]}>
          <Image
            accessibilityLabel=""
            source={{ uri }}
            contentFit="cover"
            onError={() => setFailed(uri)}
            style={styles.picture}
          />
        </View>
      ) : (
        <Ionicons name="image-outline" size={compact ? 17 : 19} color={colors.primary} />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
  compactRow: { minHeight: 38 },
  inList: { borderBottomWidth: StyleSheet.hairlineWidth },
  docked: { borderTopWidth: StyleSheet.hairlineWidth },
  inset: { marginHorizontal: 20 },
  resting: { opacity: 0.9 },
  column: { minHeight: 52, justifyContent: 'center' },
  compactColumn: { minHeight: 40 },
  glyph: { width: 36, alignItems: 'center' },
  line: { flex: 1 },
  field: {
    flex: 1,
    minHeight: 22,
    maxHeight: 120,
    margin: 0,
    padding: 0,
    textAlignVertical: 'center',
  },
  text: { fontFamily: fonts.regular, fontSize: 16, lineHeight: 22 },
  compactText: { fontSize: 14, lineHeight: 20 },
  image: { width: 28, minHeight: 52, alignItems: 'center', justifyContent: 'center' },
  thumbnail: { width: 28, height: 28, borderRadius: 7, borderWidth: 1, overflow: 'hidden' },
  picture: { width: 26, height: 26 },
  send: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  compactSend: { width: 28, height: 28, borderRadius: 14 },
});
