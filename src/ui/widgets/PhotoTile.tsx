import { Image } from 'expo-image';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { authorizedImageSource } from '@/data/files/file-references';
import { useTranslation } from '@/i18n';
import { Ionicons } from '../icons';
import { useAppTheme } from '../theme';

type Look = {
  size: { width: number; height: number; borderRadius: number };
  /** Shows all of the photo, in place of filling the tile. */
  isWhole?: boolean;
};

type Props = Look & {
  /** Null for a photo that has no address. */
  url: string | null;
  /** Undefined until it is known: the photo waits for it. */
  token: string | null | undefined;
  onOpen: () => void;
  onRemove?: () => void;
};

/** One photo among those of a record. */
export function PhotoTile({ url, token, size, isWhole, onOpen, onRemove }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={[styles.tile, size, { backgroundColor: colors.surfaceSoft }]}>
      <Pressable
        accessibilityRole="imagebutton"
        accessibilityLabel={t('chatBubble.photo')}
        onPress={onOpen}
        style={styles.image}
      >
        {url && token !== undefined && (
          <Image
            accessibilityLabel=""
            source={authorizedImageSource(url, token)}
            contentFit={isWhole ? 'contain' : 'cover'}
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
          onPress={onRemove}
          style={styles.remove}
        >
          <Ionicons name="close" size={13} color="#FFFFFF" />
        </Pressable>
      )}
    </View>
  );
}

/** A photo that is being uploaded, shown from the device. */
export function PhotoOnItsWay({ uri, size, isWhole }: Look & { uri: string }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.tile, size, { backgroundColor: colors.surfaceSoft }]}>
      <Image
        accessibilityLabel=""
        source={{ uri }}
        contentFit={isWhole ? 'contain' : 'cover'}
        style={[styles.image, styles.onItsWay]}
      />
      <ActivityIndicator size="small" color={colors.primary} style={StyleSheet.absoluteFill} />
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { overflow: 'hidden' },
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
