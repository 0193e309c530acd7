import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { Comment } from '@/data/api';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { Ionicons } from '@/ui/icons';
import { fonts, radius } from '@/ui/theme';
import { savedName, sizeText } from '../rules/file-text';
import { LARGEST_FONT, useBubbleColors } from './look';
import { saveFile } from './save-file';

type Props = { message: Comment; url: string; mine: boolean };

/** A document that was sent. A press saves it on the device. */
export function FileCard({ message, url, mine }: Props) {
  const { t } = useTranslation();
  const { text: color, faint, inset } = useBubbleColors(mine);
  const showAlert = useAppAlert();
  const showToast = useAppToast();
  const [isSaving, setIsSaving] = useState(false);
  const { fileName, fileType, fileSize } = message;

  const downloadFile = async () => {
    if (isSaving) return;
    setIsSaving(true);
    const name = savedName(fileName, now());
    try {
      if (await saveFile({ url, name, type: fileType })) showToast(t('chatDownload.saved', { name }));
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
      style={[styles.card, { backgroundColor: inset }]}
    >
      <Ionicons name="document-text-outline" size={24} color={color} />
      <View style={styles.texts}>
        <Text
          maxFontSizeMultiplier={LARGEST_FONT}
          numberOfLines={2}
          ellipsizeMode="middle"
          style={[styles.name, { color }]}
        >
          {fileName || t('chatBubble.file')}
        </Text>
        <Text maxFontSizeMultiplier={LARGEST_FONT} style={[styles.size, { color: faint }]}>
          {sizeText(fileSize, t('chatBubble.file'))}
        </Text>
      </View>
      <Ionicons name={isSaving ? 'hourglass-outline' : 'download-outline'} size={19} color={color} />
    </Pressable>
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
  texts: { flex: 1 },
  name: { fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18 },
  size: { fontFamily: fonts.regular, fontSize: 11, lineHeight: 15 },
});
