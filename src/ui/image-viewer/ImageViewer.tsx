import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { authorizedImageSource } from '@/data/files/file-references';
import { useTranslation } from '@/i18n';
import { spacing } from '@/ui/theme';
import { Ionicons } from '../icons';
import { Modal } from '../modal';
import { hapticFeedback } from '../widgets';
import { type SavingTexts, useSaveImage } from './useSaveImage';
import { ViewerButton } from './ViewerButton';
import { ZoomableImage } from './ZoomableImage';

export type ImageViewerProps = {
  /** The viewer is open while there is one. */
  url?: string | null;
  token?: string | null;
  /** In place of the viewer's own words. */
  texts?: SavingTexts & { download: string; close: string };
  onClose: () => void;
  onDelete?: () => void;
};

/** One image over the whole screen, dark in both themes. */
export function ImageViewer({ url, onClose, ...viewer }: ImageViewerProps) {
  return (
    <Modal visible={!!url} animationType="fade" onRequestClose={onClose}>
      <GestureHandlerRootView style={styles.screen}>
        {url && <Viewer url={url} onClose={onClose} {...viewer} />}
      </GestureHandlerRootView>
    </Modal>
  );
}

function Viewer({ url, token, texts, onClose, onDelete }: ImageViewerProps & { url: string }) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const { isSaving, save } = useSaveImage(url, token, texts);
  const deleteImage = () => {
    hapticFeedback.warning();
    onDelete?.();
  };
  return (
    <>
      <View style={[styles.bar, { paddingTop: insets.top + 8 }]}>
        <ViewerButton label={texts?.download ?? t('imageViewer.download')} onPress={save} busy={isSaving}>
          {isSaving ? (
            <ActivityIndicator size="small" color="#FFFFFF" />
          ) : (
            <Ionicons name="download-outline" size={22} color="#FFFFFF" />
          )}
        </ViewerButton>
        {onDelete && (
          <ViewerButton label={t('imageViewer.delete')} onPress={deleteImage}>
            <Ionicons name="trash-outline" size={21} color="#FF8A8A" />
          </ViewerButton>
        )}
        <View style={styles.space} />
        <ViewerButton label={texts?.close ?? t('imageViewer.close')} onPress={onClose}>
          <Ionicons name="close" size={24} color="#FFFFFF" />
        </ViewerButton>
      </View>
      <View style={[styles.space, { paddingBottom: insets.bottom }]}>
        <ZoomableImage key={url} source={authorizedImageSource(url, token)} onTap={onClose} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'rgba(6, 12, 18, 0.96)' },
  bar: { zIndex: 1, flexDirection: 'row', gap: 10, paddingHorizontal: spacing.lg, paddingBottom: spacing.sm },
  space: { flex: 1 },
});
