import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import type { ImageSource } from '@/data/files/file-references';
import { useZoom } from './useZoom';

/**
 * A phone reads a photo no larger than its place on the screen, where it would blur when it is zoomed, unless this asks
 * for more. What is larger than this can't be drawn by every phone.
 */
const READ_SIZE = { width: 4096, height: 4096 };

export function ZoomableImage({ source, onTap }: { source: ImageSource; onTap: () => void }) {
  const { gesture, style, onLayout } = useZoom(onTap);
  return (
    <GestureDetector gesture={gesture}>
      <View collapsable={false} onLayout={onLayout} style={styles.body}>
        <Animated.View style={[styles.body, style]}>
          <Image
            accessibilityLabel=""
            source={{ ...source, ...READ_SIZE }}
            contentFit="contain"
            style={styles.body}
          />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({ body: { flex: 1 } });
