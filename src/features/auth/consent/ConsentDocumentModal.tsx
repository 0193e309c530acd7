import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { LegalDocument } from '@/data/api';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { Modal } from '@/ui/modal';
import { useAppTheme } from '@/ui/theme';
import { DocumentPage } from './DocumentPage';
import { DocumentWait } from './DocumentWait';
import { createViewerStyles } from './viewer-styles';

type Props = {
  document?: LegalDocument | null;
  /** If set, the document can be accepted once its end has been reached. Otherwise it can only be read. */
  onAccept?: () => void;
  onClose: () => void;
  /** For a document that has no title of its own. */
  title?: string;
  /** Without a `document`, a spinner is shown while this is true, otherwise the `error`. */
  loading?: boolean;
  error?: string;
  onRetry?: () => void;
  /** True for a card over the screen beneath, false for a page that fills it. */
  contained?: boolean;
};

/** Shows one legal document. */
export function ConsentDocumentModal({
  document,
  onAccept,
  onClose,
  title,
  loading = false,
  error = '',
  onRetry,
  contained = true,
}: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { top, bottom } = useSafeAreaInsets();
  const styles = createViewerStyles(colors);
  const version = document && t('legal.consent.version', { version: document.version });

  return (
    <Modal transparent={contained} animationType={contained ? 'fade' : 'slide'} onRequestClose={onClose}>
      <View style={[contained ? styles.backdrop : styles.page, { paddingTop: top, paddingBottom: bottom }]}>
        <View accessibilityViewIsModal style={contained ? styles.card : styles.fullCard}>
          <View style={styles.header}>
            <View style={styles.headerTexts}>
              <Text accessibilityRole="header" style={styles.title}>
                {document?.title || title || t('legal.title')}
              </Text>
              {version && (
                <Text style={styles.subtitle}>
                  {onAccept ? `${version} · ${t('legal.consent.scrollHint')}` : version}
                </Text>
              )}
            </View>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={t('legal.consent.close')}
              hitSlop={8}
              onPress={onClose}
              style={styles.close}
            >
              <Ionicons name="close" size={20} color={colors.text} />
            </Pressable>
          </View>
          {document ? (
            <DocumentPage document={document} onAccept={onAccept} onClose={onClose} />
          ) : (
            <DocumentWait isLoading={loading} error={error} onRetry={onRetry} />
          )}
        </View>
      </View>
    </Modal>
  );
}
