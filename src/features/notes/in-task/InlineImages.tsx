import { Image } from 'expo-image';
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { authorizedImageSource, resolveFileUrl } from '@/data/files/file-references';
import { useTranslation } from '@/i18n';
import { useAccessToken } from '@/ui/hooks/useAccessToken';
import { Ionicons } from '@/ui/icons';
import { ImageViewer } from '@/ui/image-viewer';
import { useAppTheme } from '@/ui/theme';
import type { NoteImage } from './parse-note';

type Props = {
  images: readonly NoteImage[];
  /** The photo that is on its way to the server. */
  uploading: string | null;
  onRemove?: (image: NoteImage) => void;
};

/** The photos below a task's note. */
export function InlineImages({ images, uploading, onRemove }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const token = useAccessToken();
  const [viewed, setViewed] = useState<NoteImage | null>(null);
  const urlOf = ({ src }: NoteImage) => resolveFileUrl(src) ?? src;
  if (images.length === 0 && !uploading) return null;
  return (
    <View style={styles.images}>
      {images.map((image) => (
        <View key={image.src} style={[styles.frame, { backgroundColor: colors.surfaceSoft }]}>
          <Pressable
            accessibilityRole="imagebutton"
            accessibilityLabel={t('chatBubble.photo')}
            onPress={() => setViewed(image)}
          >
            {token !== undefined && (
              <Image
                accessibilityLabel=""
                source={authorizedImageSource(urlOf(image), token)}
                contentFit="contain"
                cachePolicy="memory-disk"
                style={styles.image}
              />
            )}
          </Pressable>
          {onRemove && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={t('checklistDetail.accessibility.removeImage')}
              hitSlop={6}
              onPress={() => onRemove(image)}
              style={styles.remove}
            >
              <Ionicons name="close" size={12} color="#FFFFFF" />
            </Pressable>
          )}
        </View>
      ))}
      {uploading && (
        <View style={[styles.frame, { backgroundColor: colors.surfaceSoft }]}>
          <Image
            accessibilityLabel=""
            source={{ uri: uploading }}
            contentFit="contain"
            style={[styles.image, styles.faint]}
          />
          <ActivityIndicator size="small" color={colors.primary} style={StyleSheet.absoluteFill} />
        </View>
      )}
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

const SIZE = 64;

const styles = StyleSheet.create({
  images: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingVertical: 6 },
  frame: { width: SIZE, height: SIZE, borderRadius: 10 },
  image: { width: SIZE, height: SIZE, borderRadius: 10 },
  faint: { opacity: 0.5 },
  remove: {
    position: 'absolute',
    top: 3,
    right: 3,
    width: 18,
    height: 18,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(20, 28, 32, 0.62)',
  },
});
