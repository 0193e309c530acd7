import { Image } from 'expo-image';
import { Pressable, StyleSheet, View } from 'react-native';
import { authorizedImageSource } from '@/data/files/file-references';
import { useTranslation } from '@/i18n';
import { useAccessToken } from '@/ui/hooks/useAccessToken';
import { radius } from '@/ui/theme';
import { useBubbleColors, useBubbleSize } from './look';

type Props = { url: string; mine: boolean; onPress: () => void; onLongPress?: () => void };

/** A picture that was sent. It calls `useAccessToken` itself: the token may expire while the chat is open. */
export function BubblePicture({ url, mine, onPress, onLongPress }: Props) {
  const { t } = useTranslation();
  const { inset } = useBubbleColors(mine);
  const { picture: side } = useBubbleSize();
  const token = useAccessToken();
  return (
    <Pressable
      accessibilityRole="imagebutton"
      accessibilityLabel={t('chatBubble.photo')}
      onPress={onPress}
      onLongPress={onLongPress}
    >
      <View style={[styles.frame, { width: side, height: side, backgroundColor: inset }]}>
        {token !== undefined && (
          <Image
            source={authorizedImageSource(url, token)}
            contentFit="cover"
            cachePolicy="memory-disk"
            style={styles.picture}
          />
        )}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  frame: { borderRadius: radius.md, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
});
