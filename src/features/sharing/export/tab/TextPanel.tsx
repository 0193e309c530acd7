/*
 * Shows the export as plain text, with its length, and copies or shares exactly that string. The
 * text is computed during rendering in `useExportContent`, so there is no file to wait for and the
 * actions are ready from the start.
 */
import { ScrollView, StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { copyText } from '@/platform/clipboard';
import { shareText } from '@/platform/files/system-share';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { ActionRow } from './ActionRow';
import { Preview } from './Preview';
import type { PanelProps } from './panel';

export function TextPanel({ content: { text }, actions }: PanelProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // `nestedScrollEnabled` lets the text scroll on Android inside another scrolling view. The
  // length counts UTF-16 units, so one emoji adds 2 or more.
  return (
    <>
      <Preview>
        <ScrollView nestedScrollEnabled contentContainerStyle={styles.content}>
          <Text selectable style={[styles.text, { color: colors.text }]}>
            {text}
          </Text>
        </ScrollView>
      </Preview>
      <Text style={[styles.length, { color: colors.muted }]}>
        {t('exportShare.textLength', { count: text.length })}
      </Text>
      <ActionRow
        first="copy"
        isReady
        busy={actions.busy}
        onFirst={() => actions.run('copy', () => copyText(text), 'exportShare.textCopied')}
        onShare={() => actions.run('share', () => shareText(text))}
      />
    </>
  );
}

const styles = StyleSheet.create({
  content: { padding: spacing.lg },
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 21 },
  length: { textAlign: 'right', fontFamily: fonts.regular, fontSize: 12 },
});
