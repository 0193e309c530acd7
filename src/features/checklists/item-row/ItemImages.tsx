import { StyleSheet } from 'react-native';
import { type FileReference, resolveFileUrl } from '@/data/files/file-references';
import { PhotoOnItsWay, PhotoTile } from '@/ui/widgets';
import { SidewaysScroll } from '@/ui/widgets/SidewaysScroll';

type Props = {
  images: readonly unknown[];
  /** The address on this device of a photo that is being uploaded. */
  uploading?: string;
  token: string | null | undefined;
  /** Offers to remove each photo. */
  onRemove?: (image: unknown) => void;
  onOpen: (url: string, image: unknown) => void;
};

const SIZE = { width: 78, height: 58, borderRadius: 8 };

/** An item's photos in a row of their own. */
export function ItemImages({ images, uploading, token, onRemove, onOpen }: Props) {
  if (images.length === 0 && !uploading) return null;
  return (
    <SidewaysScroll
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
      contentContainerStyle={styles.cards}
    >
      {images.map((image) => {
        const url = resolveFileUrl(image as FileReference);
        return (
          <PhotoTile
            key={url ?? JSON.stringify(image)}
            {...{ url, token }}
            size={SIZE}
            onOpen={() => url && onOpen(url, image)}
            onRemove={onRemove && (() => onRemove(image))}
          />
        );
      })}
      {uploading && <PhotoOnItsWay uri={uploading} size={SIZE} />}
    </SidewaysScroll>
  );
}

const styles = StyleSheet.create({
  strip: { marginTop: 6, marginBottom: 8 },
  cards: { gap: 7 },
});
