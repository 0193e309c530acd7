/*
 * Makes a PDF of the payload and shows its state, name and page count instead of its pages.
 * `useRendering` calls `makePdf` and keeps the result in `made.pdf`, so the last file outlives a
 * switch to another format. Print preview and sharing both work on that stored file.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { openPrintDialog } from '@/platform/files/print';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { ActionRow } from './ActionRow';
import { Preview } from './Preview';
import { type PanelProps, shareMadeFile } from './panel';
import { makePdf } from './pdf';
import { useRendering } from './useRendering';

export function PdfPanel({ payload, content: { text }, actions, made }: PanelProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Nothing has to be mounted first, so the work starts without a condition or a settling time.
  // `makePdf` reads the logo itself.
  const pdf = useRendering({
    when: true,
    text,
    inputs: [JSON.stringify(payload)],
    store: made.pdf,
    delay: 0,
    make: () => makePdf(payload),
  });
  // `file` can belong to an older text. The icon, the state text and the page count therefore
  // depend on `isCurrent`, not on whether a file exists.
  const { file, isCurrent } = pdf;
  const kind = { mimeType: 'application/pdf', dialogTitle: t('exportShare.share') };
  // The name shown is made from the title, with a fixed name for an empty one; the stored file has
  // a name of its own, given in `writeShareablePdf`. If no pages could be counted, the count shown
  // is 1.
  return (
    <>
      <Preview making={pdf.isMaking ? t('exportShare.pdfGenerating') : undefined} hasFailed={pdf.hasFailed}>
        <View style={styles.file}>
          <Ionicons
            name={isCurrent ? 'checkmark-circle' : 'document-text-outline'}
            size={48}
            color={isCurrent ? colors.success : colors.muted}
          />
          {!pdf.hasFailed && (
            <Text style={[styles.state, { color: colors.text }]}>
              {t(isCurrent ? 'exportShare.pdfReady' : 'exportShare.pdfGenerating')}
            </Text>
          )}
          <Text numberOfLines={2} style={[styles.name, { color: colors.muted }]}>
            {payload.title || 'TenvoLis'}.pdf
          </Text>
          {isCurrent && (
            <Text style={[styles.name, { color: colors.muted }]}>
              {t('exportShare.pdfPages', { count: file?.numberOfPages || 1 })}
            </Text>
          )}
        </View>
      </Preview>
      <ActionRow
        first="preview"
        isReady={isCurrent}
        busy={actions.busy}
        onFirst={() => actions.run('preview', () => openPrintDialog(file?.uri ?? ''))}
        onShare={() => actions.run('share', () => shareMadeFile(file?.uri ?? '', kind))}
      />
    </>
  );
}

const styles = StyleSheet.create({
  file: { padding: spacing.lg, alignItems: 'center', gap: spacing.sm },
  state: { fontFamily: fonts.bold, fontSize: 16, lineHeight: 22 },
  name: { textAlign: 'center', fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
