import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { KeyboardAvoidingView } from 'react-native-keyboard-controller';
import { referenceId } from '@/data/identity';
import { isTooLong } from '@/data/offline';
import { canDeleteResource, canShareResource } from '@/data/permissions';
import type { NoteStroke } from '@/data/records';
import { markResourceSeen } from '@/data/unseen-changes';
import { ActivityModal } from '@/features/activity';
import { ProjectLockGate } from '@/features/projects';
import { localeTag, useTranslation } from '@/i18n';
import { useSavedAddress, useWrittenRoute, type WrittenRoute } from '@/shell/written-route';
import { useBackCloses } from '@/ui/hooks/useBackCloses';
import { useLoad } from '@/ui/hooks/useLoad';
import { useStore } from '@/ui/hooks/useStore';
import { linkLabelOf } from '@/ui/resource-link';
import { useSidebar } from '@/ui/sidebar';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS } from '@/ui/widgets';
import { Loading } from '@/ui/widgets/Loading';
import { DrawingToolbar } from '../drawing/DrawingToolbar';
import { RichNoteEditor, type RichNoteEditorRef } from '../editor/RichNoteEditor';
import type { EditorMode } from '../page/messages';
import { contentOf } from '../rules/content';
import { MAX_NOTE_IMAGES } from '../rules/images';
import type { NoteStore } from '../store/note-store';
import { noteStore } from '../store/open-notes';
import { useSaveFailure } from '../useSaveFailure';
import { MissingNote } from './MissingNote';
import { NoteHeader } from './NoteHeader';
import { NoteMenu } from './NoteMenu';
import { NoteShare } from './NoteShare';
import { takeText } from './new-pictures';
import { fallbackTitle } from './title';
import { useNotePhotos } from './useNotePhotos';
import { useNoteReminder } from './useNoteReminder';
import { useNoteRemoval } from './useNoteRemoval';
import { useOpening } from './useOpening';
import { usePen } from './usePen';

/** "/blank-note": one note, or a new one. */
export function BlankNoteScreen() {
  const route = useWrittenRoute();
  return <Note key={`${route.id}:${route.isTrash}:${route.workspaceId}`} route={route} />;
}

function Note({ route }: { route: WrittenRoute }) {
  const { t } = useTranslation();
  const report = useSaveFailure();
  const [store] = useState(() => {
    const { id, isTrash, workspaceId, projectId, taskId } = route;
    const title = fallbackTitle(route, t('blankNote.newNote'));
    return noteStore(
      { id, isTrash, origin: { workspaceId, projectId, taskId, fallbackTitle: title } },
      report,
    );
  });
  useOpening(store, route);
  const id = useStore(store, (note) => note.id);
  useSavedAddress(route, id);
  const projectId = useStore(store, ({ record }) => referenceId(record?.projectId)) || route.projectId;
  // The note may be behind a project's PIN, so nothing is shown before its project is known.
  const isPlaced = useStore(store, ({ record, phase }) => record !== null || phase !== 'loading');
  const isMissing = useStore(
    store,
    ({ record, phase }) => !record && (phase === 'failed' || phase === 'gone'),
  );
  if (!isPlaced && !route.projectId) return <Loading />;
  if (isMissing) return <MissingNote store={store} />;
  const page = <Page store={store} route={route} />;
  if (!projectId) return page;
  return (
    <ProjectLockGate projectId={projectId} title={route.projectName}>
      {page}
    </ProjectLockGate>
  );
}

function Page({ store, route }: { store: NoteStore; route: WrittenRoute }) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const { isTrash } = route;
  const id = useStore(store, (note) => note.id);
  const record = useStore(store, (note) => note.record);
  const content = useStore(store, (note) => note.content);
  const textNumber = useStore(store, (note) => note.textNumber);
  const mayEdit = useStore(store, (note) => note.mayEdit);
  const [sheet, setSheet] = useState<'menu' | 'share' | 'activity' | null>(null);
  const [chosenMode, setMode] = useState<EditorMode>('text');
  const mode = mayEdit ? chosenMode : 'text';
  // A phone takes a line that begins at the edge of the screen for a step back.
  useBackCloses(mode === 'draw', () => setMode('text'));

  const isNew = route.id === null;
  const mayAssign = !isTrash && (isNew || canShareResource(record));
  const link = linkLabelOf(record, route.params);
  const isLinked = !!(route.projectId || route.taskId || record?.projectId || record?.taskId);
  const workspaceId = referenceId(record?.workspaceId) || route.workspaceId;
  const name = fallbackTitle(route, t('blankNote.newNote'));
  const title = content.title.trim() || name;

  /** Newer than `content`: a busy phone hands in several lines at once, and React renders only afterwards. */
  const drawn = () => store.get().content.drawingData;
  const draw = (drawingData: readonly NoteStroke[]) => store.edit({ drawingData });
  /** What "Clear drawing" took away. "Undo" brings it back: the two buttons lie side by side. */
  const [cleared, setCleared] = useState<readonly NoteStroke[]>([]);

  const editor = useRef<RichNoteEditorRef>(null);
  const pen = usePen();
  const photos = useNotePhotos(store, id, editor);
  const removal = useNoteRemoval(store, workspaceId);
  const { reminder, remind } = useNoteReminder(id, workspaceId, title);
  const { data: seen } = useLoad(() => markResourceSeen('note', id), {
    of: String(id),
    when: id !== null && !isTrash,
  });
  const [isAside, setAside] = useState(false);
  const setImageSelected = useSidebarSwipe(mode === 'draw' || isAside);

  return (
    <View style={[styles.page, { backgroundColor: colors.bg }]}>
      <NoteHeader
        title={content.title}
        fallbackTitle={name}
        link={link}
        mayEdit={mayEdit}
        hasMenu={id !== null}
        isMenuOpen={sheet === 'menu'}
        mode={mode}
        isUploading={photos.isUploading}
        isFullOfImages={content.images.length >= MAX_NOTE_IMAGES}
        reminder={reminder}
        onTitle={(next) => store.edit({ title: next })}
        onTitleEdit={() => setSheet(null)}
        onAddImage={photos.add}
        onMode={setMode}
        onMenu={() => setSheet(sheet === 'menu' ? null : 'menu')}
      />
      {mayEdit && isTooLong(contentOf(content)) && (
        <Text
          accessibilityRole="alert"
          accessibilityLiveRegion="polite"
          style={[styles.notice, { color: colors.danger }]}
        >
          {t('blankNote.errors.contentTooLong', {
            limit: FIELD_LIMITS.noteContent.toLocaleString(localeTag(i18n.language)),
          })}
        </Text>
      )}
      <KeyboardAvoidingView behavior="padding" style={styles.page}>
        <View style={styles.page} onTouchStart={store.touched}>
          <RichNoteEditor
            ref={editor}
            label={title}
            editable={mayEdit}
            initialContent={photos.text}
            textNumber={textNumber}
            onChange={(text, changed) => takeText(store, text, changed)}
            onTouch={store.touched}
            // It may have been open for long: what is changed on an old version would lead to a conflict.
            onBegin={() => void store.load().catch(() => undefined)}
            mode={mode}
            strokes={content.drawingData}
            onStrokesChange={(strokes) => draw([...drawn(), strokes.at(-1)!])}
            penColor={pen.color}
            penWidth={pen.width}
            imagePreviews={photos.previews}
            onImageSelectionChange={setImageSelected}
            onAside={setAside}
            newPictures={photos.newPictures}
            onImagePaste={photos.paste}
            onImageDelete={mayEdit ? photos.askToRemove : undefined}
            highlightLines={seen?.changedLines}
            drawToolbar={
              <DrawingToolbar
                color={pen.color}
                onColorChange={pen.setColor}
                strokeWidth={pen.width}
                onWidthChange={pen.setWidth}
                onUndo={() => {
                  if (drawn().length > 0) return draw(drawn().slice(0, -1));
                  draw(cleared);
                  setCleared([]);
                }}
                onClear={() => {
                  if (drawn().length > 0) setCleared(drawn());
                  draw([]);
                }}
              />
            }
          />
        </View>
      </KeyboardAvoidingView>
      {id && (
        <NoteMenu
          visible={sheet === 'menu'}
          noteId={id}
          title={title}
          mayEdit={mayEdit}
          mayShare={!isTrash && (isNew || record !== null)}
          mayDelete={!isTrash && canDeleteResource(record)}
          isLinked={isLinked}
          busy={removal.busy}
          onRemind={remind}
          onShare={() => setSheet('share')}
          onActivity={() => setSheet('activity')}
          onArchive={removal.archive}
          onDelete={removal.askToDelete}
          onClose={() => setSheet(null)}
        />
      )}
      <NoteShare
        store={store}
        visible={sheet === 'share'}
        mayAssign={mayAssign}
        onClose={() => setSheet(null)}
      />
      {id && (
        <ActivityModal
          visible={sheet === 'activity'}
          resourceType="note"
          resourceId={id}
          onClose={() => setSheet(null)}
        />
      )}
    </View>
  );
}

/** No sidebar swipe while the page needs sideways drags itself, as it does while a picture is selected. */
function useSidebarSwipe(isNeeded: boolean): (isImageSelected: boolean) => void {
  const { setSidebarSwipeEnabled } = useSidebar();
  const [isImageSelected, setImageSelected] = useState(false);
  const isFree = !isNeeded && !isImageSelected;
  useEffect(() => {
    setSidebarSwipeEnabled(isFree);
    return () => setSidebarSwipeEnabled(true);
  }, [isFree, setSidebarSwipeEnabled]);
  return setImageSelected;
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  notice: {
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
    fontFamily: fonts.medium,
    fontSize: 13,
    lineHeight: 18,
  },
});
