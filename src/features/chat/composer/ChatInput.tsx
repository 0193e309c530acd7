import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, TextInput, type TextInputInstance, View } from 'react-native';
import { useKeyboardState } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { CommentReply } from '@/data/api';
import type { State } from '@/data/state';
import { useTranslation } from '@/i18n';
import { raiseKeyboard } from '@/platform/screen/soft-keyboard';
import { useStore } from '@/ui/hooks/useStore';
import { Ionicons } from '@/ui/icons';
import { MAX_PICKED_IMAGES } from '@/ui/image-crop';
import { fonts, onPrimary, useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS, growingField, keepsFocus } from '@/ui/widgets';
import type { ChatAttachment, ChatImage } from '../delivery/pending-comment';
import { AttachedDocument, AttachedImages } from './Attached';
import { AttachMenu } from './AttachMenu';
import { EditBar, ReplyBar } from './ComposerBars';
import { type Draft, isEmpty, NO_DRAFT } from './drafts';
import { useAttachMenu } from './useAttachMenu';
import { useAttachments } from './useAttachments';

type Props = {
  /** The message being written. It is kept when the composer is unmounted. */
  draft: State<Draft>;
  /** What the draft belongs to. */
  place: string;
  /** Called once for each picture: a message has only one. The first call also gets the text and document. */
  onSend: (text: string, image: ChatImage | null, file: ChatAttachment | null) => Promise<void> | void;
  /** An older message is being changed. Its text stays in the field until it has been saved. */
  editing?: boolean;
  onCancelEdit?: () => void;
  onHeightChange?: (height: number) => void;
  /** The distance between the composer's bottom edge and that of its container. */
  bottomOffset?: number;
  onFocus?: () => void;
  replyTo?: CommentReply | null;
  onCancelReply?: () => void;
  allowAttachments?: boolean;
};

/** Where messages are written, at the bottom of a chat. */
export function ChatInput({
  draft,
  place,
  onSend,
  editing = false,
  allowAttachments = true,
  ...props
}: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const isKeyboardShown = useKeyboardState(({ isVisible }) => isVisible);
  const written = useStore(draft);
  const { text, images, document } = written;
  const [isSaving, setIsSaving] = useState(false);
  const [isAttaching, setIsAttaching] = useState(false);
  const attachments = useAttachments(draft, place);
  const { button: clip, isOpen: isMenuOpen, ...menu } = useAttachMenu();
  const field = useRef<TextInputInstance>(null);
  const { replyTo = null } = props;

  const answeredId = replyTo?.commentId;
  useEffect(() => {
    if (!answeredId) return;
    const frame = requestAnimationFrame(() => {
      field.current?.focus();
      // A field that still has the focus after the keyboard was put away doesn't bring it back.
      raiseKeyboard(field.current);
    });
    return () => cancelAnimationFrame(frame);
  }, [answeredId]);

  const canAttach = !editing && allowAttachments;
  const canSend = !isEmpty(written) && !isSaving;

  const save = async () => {
    setIsSaving(true);
    await onSend(text.trim(), null, null);
    setIsSaving(false);
  };
  const send = async () => {
    // A second press may come before the next render: the draft is empty by then.
    const { text, images, document } = draft.get();
    if (isEmpty(draft.get())) return;
    const [first = null, ...others] = images;
    draft.set(NO_DRAFT);
    menu.hideAttachMenuImmediately();
    await onSend(text.trim(), first, document);
    for (const image of others) await onSend('', image, null);
  };
  /** A large photo takes a while, and so does a document that another app has to download. */
  const choose = (pick: () => Promise<void>) => async () => {
    menu.hideAttachMenuImmediately();
    setIsAttaching(true);
    await pick();
    setIsAttaching(false);
  };

  return (
    <View
      onLayout={({ nativeEvent }) => props.onHeightChange?.(nativeEvent.layout.height)}
      style={[
        styles.composer,
        { bottom: props.bottomOffset ?? 0, paddingBottom: isKeyboardShown ? 8 : Math.max(bottom, 12) },
      ]}
    >
      <View style={[styles.box, { backgroundColor: colors.card, borderColor: colors.border }]}>
        {editing && <EditBar onCancel={props.onCancelEdit} />}
        {!editing && replyTo && <ReplyBar target={replyTo} onCancel={props.onCancelReply} />}
        {images.length > 0 && <AttachedImages images={images} onRemove={attachments.removeImage} />}
        {document && <AttachedDocument document={document} onRemove={attachments.removeFile} />}
        <View style={styles.row}>
          {canAttach && (
            <Pressable
              ref={clip}
              accessibilityRole="button"
              accessibilityLabel={t(isMenuOpen ? 'chatInput.closeAttachments' : 'chatInput.addAttachment')}
              aria-expanded={isMenuOpen}
              aria-busy={isAttaching}
              onPress={menu.toggleAttach}
              style={styles.button}
            >
              <Ionicons
                name={isMenuOpen ? 'close' : isAttaching ? 'hourglass-outline' : 'attach'}
                size={23}
                color={colors.muted}
              />
            </Pressable>
          )}
          <TextInput
            ref={field}
            multiline
            value={text}
            editable={!isSaving}
            maxLength={FIELD_LIMITS.chatMessage}
            placeholder={t('chatInput.placeholder')}
            placeholderTextColor={colors.muted}
            accessibilityLabel={t('chatInput.placeholder')}
            onChangeText={(typed) => draft.set({ text: typed })}
            onFocus={props.onFocus}
            style={[
              styles.field,
              !canAttach && styles.firstInRow,
              growingField,
              { color: isSaving ? colors.muted : colors.text },
            ]}
          />
          <Pressable
            {...keepsFocus}
            accessibilityRole="button"
            accessibilityLabel={t(editing ? 'chatInput.saveEdit' : 'chatInput.send')}
            aria-busy={isSaving}
            disabled={!canSend}
            onPress={() => void (editing ? save() : send())}
            style={[styles.button, canSend && { backgroundColor: colors.primary }]}
          >
            <Ionicons
              name={editing ? 'checkmark' : 'arrow-up'}
              size={21}
              color={canSend ? onPrimary(colors) : colors.subtleText}
            />
          </Pressable>
        </View>
      </View>
      {isMenuOpen && !editing && (
        <AttachMenu
          anchor={menu.anchor}
          fade={menu.fade}
          isFull={images.length >= MAX_PICKED_IMAGES}
          onPickFile={choose(attachments.pickFile)}
          onPickImage={choose(attachments.pickImage)}
          onTakePhoto={choose(attachments.takePhoto)}
          onClose={menu.closeAttachMenu}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  firstInRow: { paddingLeft: 14 },
  composer: { position: 'absolute', left: 8, right: 8, zIndex: 2 },
  box: {
    padding: 4,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 25,
    boxShadow: '0 3px 12px rgba(0, 0, 0, 0.1)',
  },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 3 },
  button: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  field: {
    flex: 1,
    minHeight: 40,
    maxHeight: 110,
    paddingHorizontal: 8,
    paddingVertical: 9,
    fontFamily: fonts.regular,
    fontSize: 15,
    lineHeight: 21,
    textAlignVertical: 'center',
  },
});
