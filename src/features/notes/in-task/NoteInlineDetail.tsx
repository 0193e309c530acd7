import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import type { Id } from '@/data/records';
import { markResourceSeen, normalizeLine } from '@/data/unseen-changes';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import { useLoad } from '@/ui/hooks/useLoad';
import { Ionicons } from '@/ui/icons';
import { useSwipeShield } from '@/ui/row-list';
import { fonts, useAppTheme } from '@/ui/theme';
import { Appearing, hapticFeedback, LinkedContentSkeleton, onActivate } from '@/ui/widgets';
import { withoutLastLines } from '../draft/draft';
import { NoteFormattedView } from '../formatted/NoteFormattedView';
import { plainLines } from '../html/plain-lines';
import { FoldedNote } from './FoldedNote';
import { InlineField } from './InlineField';
import { InlineImages } from './InlineImages';
import { inlineText } from './inline-text';
import { useInlineNote } from './useInlineNote';
import { useInlinePhotos } from './useInlinePhotos';

export type NoteInlineDetailProps = {
  noteId: Id;
  /** Each new number reads the note again. */
  refreshKey?: number;
  style?: StyleProp<ViewStyle>;
  readOnly?: boolean;
  /** Only the beginning is shown. */
  collapsed?: boolean;
  /** Each new number asks for a photo. */
  imageRequest?: number;
  /** Asks for a photo at once, for a note that was created for one. */
  pickImageOnMount?: boolean;
  onPickImageOnMountDone?: () => void;
  /** Others have changed the note since the user last opened it. */
  emphasize?: boolean;
  onExpand?: () => void;
  onCollapse?: () => void;
  /** Called instead of a save when a note that was just created is left empty. */
  onEmpty?: () => void;
  onLongPress?: () => void;
  /** Offered for a note that holds more than can be written or seen here, such as a table or a drawing. */
  onOpenFull?: () => void;
  onInputFocus?: () => void;
  onMissing?: () => void;
  onSeen?: () => void;
};

const DOUBLE_TAP_MS = 350;

/** A note within its task, where it can be read and edited. */
export function NoteInlineDetail(props: NoteInlineDetailProps) {
  const { noteId, refreshKey = 0, style, readOnly = false, collapsed = false, imageRequest = 0 } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const isFresh = !collapsed || !!props.emphasize;
  const note = useInlineNote({ noteId, refreshKey, readOnly, isFresh, onMissing: props.onMissing });
  const photos = useInlinePhotos(note, readOnly, props.onEmpty);
  const [isWriting, setWriting] = useState(false);
  const lastTap = useRef(0);

  const { data: seen } = useLoad(() => markResourceSeen('note', noteId), { of: noteId, when: !collapsed });
  /** The value of `seen` when the user began to edit: the changes in it aren't marked any more. */
  const [taken, setTaken] = useState<typeof seen>();
  const tellSeen = useEffectEvent(() => props.onSeen?.());
  // biome-ignore lint/correctness/useExhaustiveDependencies: another note has to be reported too.
  useEffect(() => {
    if (!collapsed) tellSeen();
  }, [collapsed, noteId]);

  const firstRequest = useRef(imageRequest);
  const addPhoto = useEffectEvent((isNew: boolean) => void photos.add(isNew));
  useEffect(() => {
    if (imageRequest && imageRequest !== firstRequest.current) addPhoto(false);
  }, [imageRequest]);
  const isAsked = !!props.pickImageOnMount && !collapsed && note.canEdit;
  const answer = useEffectEvent(() => {
    props.onPickImageOnMountDone?.();
    addPhoto(true);
  });
  useEffect(() => {
    if (isAsked) answer();
  }, [isAsked]);

  const shield = useSwipeShield();
  const { text, images, formatted, canEdit } = note;
  // Others may have added a table. Once it is gone, the field must not take the focus from where the user writes then.
  if (isWriting && !canEdit) setWriting(false);

  if (!note.isKnown) return <LinkedContentSkeleton style={style} />;
  if (collapsed) return <FoldedNote {...props} note={note} />;

  const changed = taken === seen ? [] : (seen?.changedLines ?? []);
  const highlightLines = changed.length > 0 ? new Set(changed.map(normalizeLine)) : null;
  const html = formatted ?? (highlightLines ? plainLines(text) : null);

  function tap() {
    const isSecond = now() - lastTap.current <= DOUBLE_TAP_MS;
    lastTap.current = isSecond ? 0 : now();
    if (isSecond) write();
  }

  function write() {
    hapticFeedback.light();
    setTaken(seen);
    note.begin();
    setWriting(true);
  }

  function finish() {
    setWriting(false);
    const written = withoutLastLines(note.latestText());
    // While a photo is being added, the note stays open, so that the user sees the photo arrive.
    const isDone = !photos.isAdding();
    if (isDone && written.trim() === '' && images.length === 0 && props.onEmpty) return props.onEmpty();
    if (written !== note.latestText()) note.write(written);
    note.save();
    if (isDone) props.onCollapse?.();
  }

  const reading =
    html && text ? (
      <NoteFormattedView html={html} highlightLines={highlightLines} style={styles.formatted} />
    ) : text || images.length === 0 ? (
      <Text style={[inlineText.text, { color: text ? colors.text : colors.subtleText }]}>
        {text || t('taskLinks.emptyNote')}
      </Text>
    ) : null;

  return (
    <Appearing duration={180} onTouchStart={shield} style={style}>
      {isWriting && canEdit ? (
        <InlineField
          text={text}
          start={note.start}
          title={note.title}
          onChange={note.write}
          onFocus={props.onInputFocus}
          onLeft={finish}
        />
      ) : canEdit ? (
        <Pressable accessibilityRole="button" {...onActivate(write)} onPress={tap} style={styles.reading}>
          {reading}
        </Pressable>
      ) : (
        reading
      )}
      <InlineImages
        images={images}
        uploading={photos.uploading}
        onRemove={canEdit ? photos.askToRemove : undefined}
      />
      {(note.isRich || note.hasDrawing) && props.onOpenFull && (
        <Pressable
          accessibilityRole="link"
          onPress={() => {
            hapticFeedback.light();
            props.onOpenFull?.();
          }}
          style={styles.full}
        >
          <Ionicons name="open-outline" size={14} color={colors.primary} />
          <Text style={[styles.fullText, { color: colors.primary }]}>{t('taskLinks.openFull')}</Text>
        </Pressable>
      )}
    </Appearing>
  );
}

const styles = StyleSheet.create({
  reading: { minHeight: 38 },
  formatted: { minHeight: 38, paddingVertical: 8.5 },
  full: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingVertical: 8 },
  fullText: { fontFamily: fonts.semibold, fontSize: 13 },
});
