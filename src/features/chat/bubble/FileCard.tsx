import { useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Comment } from '@/data/api';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { Ionicons } from '@/ui/icons';
import { fonts, radius } from '@/ui/theme';
import { savedName, shownName, sizeText } from '../rules/file-text';
import { BubbleText } from './BubbleText';
import { useBubbleColors } from './look';
import { saveFile } from './save-file';

type Props = {
  message: Comment;
  /** Null until the document is sent. */
  url: string | null;
  mine: boolean;
};

/** The document of a message. Once it is sent, a press saves it on the device. */
export function FileCard({ message, url, mine }: Props) {
  const { inset } = useBubbleColors(mine);
  const look = [styles.card, { backgroundColor: inset }];
  if (url) return <SentFile message={message} url={url} mine={mine} look={look} />;
  return (
    <View style={look}>
      <FileTexts message={message} mine={mine} />
    </View>
  );
}

type SentProps = Props & { url: string; look: StyleProp<ViewStyle> };

function SentFile({ message, url, mine, look }: SentProps) {
  const { t } = useTranslation();
  const { text: color } = useBubbleColors(mine);
  const showAlert = useAppAlert();
  const showToast = useAppToast();
  const [isSaving, setIsSaving] = useState(false);

  const downloadFile = async () => {
    if (isSaving) return;
    setIsSaving(true);
    const name = savedName(message.fileName, now());
    try {
      if (await saveFile({ url, name, type: message.fileType })) showToast(t('chatDownload.saved', { name }));
    } catch (error) {
      console.warn('Dosya indirilemedi:', (error as Error).message);
      showAlert(t('chatDownload.errorTitle'), t('chatDownload.errorMessage'));
    }
    setIsSaving(false);
  };

  return (
    <Pressable
      accessibilityRole="button"
      aria-busy={isSaving}
      disabled={isSaving}
      onPress={downloadFile}
      style={look}
    >
      <FileTexts message={message} mine={mine} />
      <Ionicons name={isSaving ? 'hourglass-outline' : 'download-outline'} size={19} color={color} />
    </Pressable>
  );
}

function FileTexts({ message: { fileName, fileSize }, mine }: Pick<Props, 'message' | 'mine'>) {
  const { t } = useTranslation();
  const { text: color, faint } = useBubbleColors(mine);
  return (
    <>
      <Ionicons name="document-text-outline" size={24} color={color} />
      <View style={styles.texts}>
        <BubbleText numberOfLines={2} style={[styles.name, { color }]}>
          {shownName(fileName || t('chatBubble.file'))}
        </BubbleText>
        <BubbleText style={[styles.size, { color: faint }]}>
          {sizeText(fileSize, t('chatBubble.file'))}
        </BubbleText>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    minWidth: 190,
    maxWidth: 270,
    padding: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    borderRadius: radius.md,
  },
  // Not `flex`: on a phone the card would then always be as narrow as it may be.
  texts: { flexGrow: 1, flexShrink: 1 },
  name: { fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18 },
  size: { fontFamily: fonts.regular, fontSize: 11, lineHeight: 15 },
});
