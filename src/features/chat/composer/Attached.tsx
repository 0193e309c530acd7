import { Image } from 'expo-image';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, useAppTheme } from '@/ui/theme';
import type { ChatAttachment, ChatImage } from '../delivery/pending-comment';
import { kilobytes } from '../rules/file-text';

type ImagesProps = { images: readonly ChatImage[]; onRemove: (uri: string) => void };

/** The pictures that go with the message. */
export function AttachedImages({ images, onRemove }: ImagesProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.images}>
      {images.map(({ uri }, index) => (
        // The same picture may be attached twice.
        // biome-ignore lint/suspicious/noArrayIndexKey: the order never changes.
        <View key={`${uri}${index}`}>
          <Image accessibilityLabel="" source={{ uri }} contentFit="cover" style={styles.image} />
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('chatInput.removeImage')}
            hitSlop={8}
            onPress={() => onRemove(uri)}
            style={styles.remove}
          >
            <Ionicons name="close" size={13} color="#FFFFFF" />
          </Pressable>
        </View>
      ))}
    </View>
  );
}

/** The document that goes with the message. */
export function AttachedDocument({ document, onRemove }: { document: ChatAttachment; onRemove: () => void }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={[styles.document, { backgroundColor: colors.surfaceSoft }]}>
      <Ionicons name="document-text-outline" size={21} color={colors.primary} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
          {document.name}
        </Text>
        <Text style={[styles.size, { color: colors.muted }]}>
          {document.size > 0 ? kilobytes(document.size) : t('chatBubble.file')}
        </Text>
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('chatInput.removeFile')}
        hitSlop={10}
        onPress={onRemove}
      >
        <Ionicons name="close" size={19} color={colors.muted} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  images: { padding: 6, flexDirection: 'row', gap: 9 },
  image: { width: 72, height: 72, borderRadius: radius.md },
  remove: {
    position: 'absolute',
    top: -5,
    right: -5,
    width: 21,
    height: 21,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(16, 28, 32, 0.82)',
  },
  document: {
    margin: 6,
    padding: 9,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    borderRadius: radius.md,
  },
  texts: { flex: 1 },
  name: { fontFamily: fonts.medium, fontSize: 13, lineHeight: 18 },
  size: { fontFamily: fonts.regular, fontSize: 11, lineHeight: 15 },
});
