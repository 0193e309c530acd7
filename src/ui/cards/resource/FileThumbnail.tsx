import { Image, type ImageStyle } from 'expo-image';
import { useState } from 'react';
import type { StyleProp } from 'react-native';
import { authorizedImageSource } from '@/data/files/file-references';
import { storedImageOf } from '@/data/files/stored-image';

type Props = {
  uri: string | null | undefined;
  /** The record that the image belongs to, such as `note:<id>`. Without it, an image that fails stays empty. */
  taskId?: string;
  token?: string | null;
  style?: StyleProp<ImageStyle>;
};

/** An image by its URL. If that can't be loaded, its data comes from the record's files (`storedImageOf`). */
export function FileThumbnail({ uri, ...props }: Props) {
  return uri ? <Thumbnail key={uri} uri={uri} {...props} /> : null;
}

function Thumbnail({ uri, taskId, token, style }: Props & { uri: string }) {
  const { shown, onError } = useDatabasePreview(uri, taskId);
  return (
    <Image
      accessibilityLabel=""
      source={authorizedImageSource(shown, token)}
      contentFit="cover"
      cachePolicy="memory-disk"
      onError={onError}
      style={style}
    />
  );
}

/** Asks for the record's files once, after the first failure. */
function useDatabasePreview(uri: string, ownerKey: string | undefined) {
  const [shown, setShown] = useState(uri);
  const [tried, setTried] = useState(false);
  const onError = async () => {
    if (!ownerKey || tried) return;
    setTried(true);
    const copy = await storedImageOf(ownerKey, uri).catch(() => null);
    if (copy) setShown(copy);
  };
  return { shown, onError: () => void onError() };
}
