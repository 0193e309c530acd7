import { Image } from 'expo-image';
import { useState } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { authorizedImageSource, resolveFileUrl } from '@/data/files/file-references';
import { initial } from '@/data/tasks';
import { useAccessToken } from '@/ui/hooks/useAccessToken';
import { fonts, useAppTheme } from '@/ui/theme';
import { type AvatarUser, avatarPerson } from './avatar-person';
import { pastelFor } from './pastel';

type Props = {
  user: AvatarUser;
  size?: number;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** A person's picture, or their initial on a tile in colours of their own. */
export function UserAvatar({ user, size = 34, style, textStyle }: Props) {
  const { isDark } = useAppTheme();
  const token = useAccessToken();
  const [failedUrl, setFailedUrl] = useState<string | null>(null);

  const person = avatarPerson(user);
  const pastel = pastelFor(person.colorKey, isDark);
  const url = resolveFileUrl(person.avatarUrl);
  const hasPicture = url !== null && url !== failedUrl;
  const borderRadius = Math.max(8, Math.round(size * 0.32));

  return (
    <View
      style={[
        styles.tile,
        { width: size, height: size, borderRadius },
        style,
        { backgroundColor: pastel.bg },
      ]}
    >
      {hasPicture && token !== undefined && (
        <Image
          source={authorizedImageSource(url, token)}
          style={styles.picture}
          contentFit="cover"
          cachePolicy="memory-disk"
          accessibilityLabel={person.name}
          onError={() => setFailedUrl(url)}
        />
      )}
      {!hasPicture && (
        <Text
          allowFontScaling={false}
          style={[styles.letter, { fontSize: Math.max(10, size * 0.36) }, textStyle, { color: pastel.text }]}
        >
          {initial(person.name)}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  letter: { fontFamily: fonts.extrabold },
});
