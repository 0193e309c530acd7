import { type ReactNode, type Ref, useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import type { NoteStroke } from '@/data/records';
import { normalizeLine } from '@/data/unseen-changes';
import { openLink } from '@/platform/links';
import { WebPage } from '@/platform/web-page/WebPage';
import { useAccessToken } from '@/ui/hooks/useAccessToken';
import { ImageViewer } from '@/ui/image-viewer';
import { useAppTheme } from '@/ui/theme';
import { shownInk } from '@/ui/theme/ink';
import { hapticFeedback } from '@/ui/widgets';
import { NoteCanvas } from '../drawing/NoteCanvas';
import { PALETTE, WIDTHS } from '../drawing/pens';
import { anchorStroke, type EditorBlock, squeezed, squeezeFor, stretched } from '../drawing/strokes';
import { changedBlockSelectors } from '../html/changed-blocks';
import { formatMarkdownHtml } from '../html/format-typed';
import { markdownToHtml } from '../html/markdown';
import { isOutside } from '../html/targets';
import type {
  EditorMessage,
  EditorMode,
  FormatState,
  ImagePreviewMap,
  NewPictures,
  PastedPicture,
} from '../page/messages';
import { EMPTY_BODY } from '../rules/content';
import { EditorBar } from './EditorBar';
import { viewableUrl } from './images';
import { useEditorPage } from './useEditorPage';
import { useServerImages } from './useServerImages';

export type RichNoteEditorRef = {
  insertImage: (url: string) => void;
  removeImage: (url: string) => void;
  restoreImage: (url: string) => void;
  formatMarkdown: () => void;
};

type Props = {
  ref?: Ref<RichNoteEditorRef>;
  /** The note's name. */
  label: string;
  /** Whether one may write; else the note can only be read. */
  editable?: boolean;
  initialContent: string;
  /** Names the text in `initialContent`. `onChange` gets the number of the text that the user has changed. */
  textNumber: number;
  onChange: (html: string, textNumber: number) => void;
  /** Called for each touch on the text: the app gets no touch events from the editor's page. */
  onTouch?: () => void;
  /** Called when the user begins to write or to draw. */
  onBegin?: () => void;
  /** Gives the editor a fixed height; otherwise it fills its parent. */
  compact?: boolean;
  mode?: EditorMode;
  /** Shown in draw mode instead of the formatting buttons. */
  drawToolbar?: ReactNode;
  strokes?: readonly NoteStroke[];
  onStrokesChange?: (strokes: NoteStroke[]) => void;
  penColor?: string;
  penWidth?: number;
  imagePreviews?: ImagePreviewMap;
  onImageSelectionChange?: (isSelected: boolean) => void;
  /** Told whether a wide table or code is scrolled sideways, or something is selected. */
  onAside?: (isAside: boolean) => void;
  newPictures?: NewPictures;
  /** Called with pictures that have to be stored. `newPictures` then tells what has become of them. */
  onImagePaste?: (pictures: readonly PastedPicture[]) => void;
  /**
   * Called by the delete button of the full-screen view, with the picture's stored address. The view stays
   * open until `closeView` is called.
   */
  onImageDelete?: (source: string, closeView: () => void) => void;
  /** The lines that others have changed since the user last opened the note. */
  highlightLines?: readonly string[] | null;
};

const NO_STROKES: readonly NoteStroke[] = [];
const NO_PREVIEWS: ImagePreviewMap = {};
const NO_PICTURES: NewPictures = {};
const NO_FORMATS: FormatState = { active: [], disabled: [], heading: 0, href: '', selected: null };
const MAX_BLOCKS = 5000;
const MAX_LOG = 200;

function formattedHtml(html: string): string {
  try {
    return formatMarkdownHtml(html);
  } catch (error) {
    console.warn('Markdown formatting error:', error);
    return html;
  }
}

/** A note's text, with the drawing over it. Both are state of the parent, which gets every change. */
export function RichNoteEditor({
  ref,
  label,
  editable = true,
  initialContent,
  textNumber,
  onChange,
  onTouch,
  onBegin,
  compact = false,
  mode = 'text',
  drawToolbar,
  strokes = NO_STROKES,
  onStrokesChange,
  penColor = PALETTE[0],
  penWidth = WIDTHS[1],
  imagePreviews = NO_PREVIEWS,
  onImageSelectionChange,
  onAside,
  newPictures = NO_PICTURES,
  onImagePaste,
  onImageDelete,
  highlightLines,
}: Props) {
  const { colors, isDark } = useAppTheme();
  const token = useAccessToken();
  const [isPaletteOpen, setPaletteOpen] = useState(false);
  const [viewed, setViewed] = useState<{ url: string; src: string } | null>(null);
  const [blocks, setBlocks] = useState<readonly EditorBlock[]>([]);
  const [scrollOffset, setScrollOffset] = useState(0);
  const [layer, setLayer] = useState({ width: 0, height: 0 });
  const [formats, setFormats] = useState(NO_FORMATS);
  const [marksSeen, setMarksSeen] = useState<Props['highlightLines']>();

  const body = initialContent || EMPTY_BODY;
  const isDrawing = mode === 'draw';
  const previews = useServerImages(body, imagePreviews);
  // Damaged strokes have no points.
  const drawnStrokes = strokes.filter((stroke) => stroke?.points?.length > 0);
  const squeeze = squeezeFor(drawnStrokes, layer.width);
  const shownStrokes = drawnStrokes.map((stroke) => ({
    ...squeezed(stroke, squeeze),
    color: shownInk(stroke.color, isDark),
  }));
  // The first change by the user removes the highlighting.
  const marked = marksSeen === highlightLines ? [] : (highlightLines ?? []);
  const { text, bg, primary, border } = colors;

  function handleEditorMessage(message: EditorMessage) {
    if (message.type === 'note-touch') onTouch?.();
    else if (message.type === 'note-focus') onBegin?.();
    else if (message.type === 'note-formats') setFormats(message.payload);
    else if (message.type === 'note-blocks') setBlocks(message.payload.slice(0, MAX_BLOCKS));
    else if (message.type === 'note-scroll') setScrollOffset(Math.max(0, message.payload));
    else if (message.type === 'note-image-select') onImageSelectionChange?.(message.payload);
    else if (message.type === 'note-aside') onAside?.(message.payload);
    else if (message.type === 'picture-paste') onImagePaste?.(message.payload);
    else if (message.type === 'note-image-press') {
      const url = viewableUrl(message.payload, previews);
      setViewed(url ? { url, src: message.payload } : null);
    } else if (message.type === 'note-link') {
      if (isOutside(message.payload)) openLink(message.payload).catch(() => undefined);
    } else if (message.type === 'markdown-paste') {
      hapticFeedback.success();
      send({ type: 'insertHtml', html: markdownToHtml(message.payload) });
    } else if (message.type === 'note-debug') {
      console.warn('Not editörü resim araçları çalışmadı:', message.payload.slice(0, MAX_LOG));
    }
  }

  const { source, page, send, insertImage, receive, shownHtml } = useEditorPage({
    body,
    textNumber,
    state: {
      theme: { text, bg, primary, border, isDark },
      mode,
      editable,
      label,
      strokes: shownStrokes,
      previews,
      pictures: newPictures,
      changedBlocks: changedBlockSelectors(body, new Set(marked.map(normalizeLine))),
    },
    onChange(html, changed) {
      setMarksSeen(highlightLines);
      onChange(html, changed);
    },
    onMessage: handleEditorMessage,
  });

  function formatMarkdown() {
    const html = shownHtml();
    const formatted = formattedHtml(html);
    if (formatted === html) return hapticFeedback.light();
    hapticFeedback.success();
    send({ type: 'replace', html: formatted });
  }

  useImperativeHandle(ref, () => ({
    insertImage,
    removeImage: (src) => send({ type: 'removeImage', src }),
    restoreImage: (src) => send({ type: 'restoreImage', src }),
    formatMarkdown,
  }));

  const startDrawing = useEffectEvent(() => {
    onBegin?.();
    setPaletteOpen(false);
    send({ type: 'blur' });
    Keyboard.dismiss();
  });
  useEffect(() => {
    if (isDrawing) startDrawing();
  }, [isDrawing]);

  function commitStroke(drawn: NoteStroke[]) {
    const stroke = anchorStroke(drawn.at(-1)!, blocks);
    onStrokesChange?.([...strokes, stretched(stroke, squeeze, layer.width)]);
  }

  return (
    <View style={compact ? styles.compact : styles.fill}>
      {isDrawing && drawToolbar ? (
        drawToolbar
      ) : (
        <View style={[styles.bar, !editable && styles.idleBar]}>
          <EditorBar
            formats={formats}
            isPaletteOpen={isPaletteOpen}
            onFormat={(format, value, selected) => send({ type: 'format', format, value, selected })}
            onMarkdown={formatMarkdown}
            onPalette={() => setPaletteOpen(!isPaletteOpen)}
            onColor={(color) => {
              send({ type: 'color', color });
              setPaletteOpen(false);
            }}
          />
        </View>
      )}
      <View style={[styles.fill, { backgroundColor: bg }]}>
        {source && <WebPage ref={page} source={source} label={label} onMessage={receive} />}
        <View
          onLayout={({ nativeEvent }) => setLayer(nativeEvent.layout)}
          style={[StyleSheet.absoluteFill, { pointerEvents: isDrawing ? 'auto' : 'none' }]}
        >
          <NoteCanvas
            strokes={shownStrokes}
            editing={isDrawing}
            hideStrokes={!isDrawing}
            blocks={blocks}
            height={layer.height}
            scrollOffset={scrollOffset}
            color={penColor}
            strokeWidth={penWidth}
            onChange={commitStroke}
            onScrollBy={(dy) => send({ type: 'scrollBy', dy: Number(dy) || 0 })}
            onNeedMoreSpace={() => send({ type: 'extend' })}
          />
        </View>
      </View>
      {isPaletteOpen && !isDrawing && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Renk paletini kapat"
          onPress={() => setPaletteOpen(false)}
          style={styles.behindPalette}
        />
      )}
      <ImageViewer
        url={viewed?.url}
        token={token}
        onClose={() => setViewed(null)}
        onDelete={
          viewed && onImageDelete ? () => onImageDelete(viewed.src, () => setViewed(null)) : undefined
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  compact: { height: 220 },
  // The colour palette hangs down over the text.
  bar: { zIndex: 2 },
  idleBar: { opacity: 0.4, pointerEvents: 'none' },
  behindPalette: { ...StyleSheet.absoluteFill, zIndex: 1 },
});
