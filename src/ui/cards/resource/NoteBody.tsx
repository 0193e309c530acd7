import { useTranslation } from 'react-i18next';
import { Text, useWindowDimensions, View } from 'react-native';
import type { Note } from '@/data/records';
import { hasUnseenChanges } from '@/data/unseen-changes';
import { UnseenDot, unseenTitleStyle } from '@/ui/unseen';
import { DrawingPreview } from './DrawingPreview';
import { strokesOf } from './drawing';
import { previewImageUrls } from './image-urls';
import { plainNoteText } from './note-text';
import type { ResourceCardStyles } from './styles';
import { Thumbnails } from './Thumbnails';

type Props = { note: Note; token?: string | null; grows: boolean; styles: ResourceCardStyles };

function textLines(grows: boolean, hasImage: boolean, hasDrawing: boolean, fontScale: number): number {
  if (grows) return hasImage ? 4 : 5;
  if (hasImage) return 2;
  // With a larger system font fewer lines fit: the last one would be cut off at the card's edge.
  return hasDrawing ? 1 : Math.min(6, Math.floor(6 / fontScale));
}

export function NoteBody({ note, token, grows, styles }: Props) {
  const { t } = useTranslation();
  const { fontScale } = useWindowDimensions();
  const isUnseen = hasUnseenChanges(note);
  const text = plainNoteText(note.richContent);
  const urls = previewImageUrls(note, 'note');
  const strokes = strokesOf(note.drawingData);
  const isEmpty = text === '' && urls.length === 0 && strokes.length === 0;
  return (
    <View style={grows ? styles.body : styles.fixedBody}>
      <View style={styles.heading}>
        <UnseenDot visible={isUnseen} style={styles.dot} />
        <Text numberOfLines={grows ? 2 : 1} style={[styles.title, isUnseen && unseenTitleStyle]}>
          {note.title}
        </Text>
      </View>
      {(text !== '' || isEmpty) && (
        <Text
          numberOfLines={textLines(grows, urls.length > 0, strokes.length > 0, fontScale)}
          style={[styles.text, grows ? styles.growingText : styles.fixedText]}
        >
          {isEmpty ? t('notesPage.emptyNote') : text}
        </Text>
      )}
      {urls.length > 0 ? (
        <Thumbnails urls={urls} ownerKey={`note:${note._id}`} token={token} grows={grows} styles={styles} />
      ) : (
        <DrawingPreview strokes={strokes} style={styles.drawing} />
      )}
    </View>
  );
}
