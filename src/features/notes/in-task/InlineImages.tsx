import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { resolveFileUrl } from '@/data/files/file-references';
import { useAccessToken } from '@/ui/hooks/useAccessToken';
import { ImageViewer } from '@/ui/image-viewer';
import { PhotoOnItsWay, PhotoTile } from '@/ui/widgets';
import type { NoteImage } from './parse-note';

type Props = {
  images: readonly NoteImage[];
  /** The photo that is being uploaded. */
  uploading: string | null;
  onRemove?: (image: NoteImage) => void;
};

const SIZE = { width: 64, height: 64, borderRadius: 10 };

/** The photos below a task's note. */
export function InlineImages({ images, uploading, onRemove }: Props) {
  const token = useAccessToken();
  const [viewed, setViewed] = useState<NoteImage | null>(null);
  const urlOf = ({ src }: NoteImage) => resolveFileUrl(src) ?? src;
  if (images.length === 0 && !uploading) return null;
  return (
    <View style={styles.images}>
      {images.map((image) => (
        <PhotoTile
          key={image.src}
          url={urlOf(image)}
          token={token}
          size={SIZE}
          isWhole
          onOpen={() => setViewed(image)}
          onRemove={onRemove && (() => onRemove(image))}
        />
      ))}
      {uploading && <PhotoOnItsWay uri={uploading} size={SIZE} isWhole />}
      <ImageViewer
        url={viewed && urlOf(viewed)}
        token={token}
        onClose={() => setViewed(null)}
        onDelete={
          viewed && onRemove
            ? () => {
                setViewed(null);
                onRemove(viewed);
              }
            : undefined
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  images: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingVertical: 6 },
});
