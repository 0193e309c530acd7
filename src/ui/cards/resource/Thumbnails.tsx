import { View } from 'react-native';
import { FileThumbnail } from './FileThumbnail';
import type { ResourceCardStyles } from './styles';

type Props = {
  urls: readonly string[];
  ownerKey?: string;
  token?: string | null;
  grows: boolean;
  styles: ResourceCardStyles;
};

/** An item's first images as a row across the card, or on a card of fixed height only one, smaller. */
export function Thumbnails({ urls, ownerKey, token, grows, styles }: Props) {
  if (urls.length === 0) return null;
  return (
    <View style={styles.thumbnails}>
      {(grows ? urls : urls.slice(0, 1)).map((url) => (
        <FileThumbnail
          key={url}
          uri={url}
          taskId={ownerKey}
          token={token}
          style={grows ? styles.growingThumbnail : styles.fixedThumbnail}
        />
      ))}
    </View>
  );
}
