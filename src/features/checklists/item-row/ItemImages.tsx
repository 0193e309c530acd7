import { Image } from 'expo-image';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { authorizedImageSource, type FileReference, resolveFileUrl } from '@/data/files/file-references';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';

type Props = {
  images: readonly unknown[];
  /** A photo that is still on its way: shown from the device. */
  uploading?: string;
  token: string | null | undefined;
  /** Offers to remove each photo. */
  onRemove?: (image: unknown) => void;
  onOpen: (url: string, image: unknown) => void;
};

/** An item's photos in a row of their own. */
export function ItemImages({ images, uploading, token, onRemove, onOpen }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  if (images.length === 0 && !uploading) return null;
  const card = [styles.card, { backgroundColor: colors.surfaceSoft }];
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
      contentContainerStyle={styles.cards}
    >
      {images.map((image) => {
        const url = resolveFileUrl(image as FileReference);
        return (
          <View key={url ?? JSON.stringify(image)} style={card}>
            <Pressable
              accessibilityRole="imagebutton"
              accessibilityLabel={t('chatBubble.photo')}
              onPress={() => url && onOpen(url, image)}
              style={styles.image}
            >
              {url && token !== undefined && (
                <Image
                  accessibilityLabel=""
                  source={authorizedImageSource(url, token)}
                  contentFit="cover"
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
                <Ionicons name="close" size={13} color="#FFFFFF" />
              </Pressable>
            )}
          </View>
        );
      })}
      {uploading && (
        <View style={card}>
          <Image
            accessibilityLabel=""
            source={{ uri: uploading }}
            contentFit="cover"
            style={[styles.image, styles.onItsWay]}
          />
        </View>
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { marginTop: 6, marginBottom: 8 },
  cards: { gap: 7 },
  card: { width: 78, height: 58, borderRadius: 8, overflow: 'hidden' },
  image: { width: '100%', height: '100%' },
  onItsWay: { opacity: 0.5 },
  remove: {
    position: 'absolute',
    top: 5,
    right: 5,
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(20,20,24,0.72)',
  },
});
