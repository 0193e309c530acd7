/*
 * Frames the content of a panel and lays the progress or failure message over or beside it.
 * Progress wins over failure, so a new attempt hides the message of the last one.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = {
  /** Says what is being made; absent when nothing is. */
  making?: string;
  /**
   * Has no visible effect while `making` is set.
   */
  hasFailed?: boolean;
  /**
   * Stays mounted during both messages, so an older picture remains visible under the progress
   * layer.
   */
  children?: ReactNode;
};

/** The box that shows an export as it will be. */
export function Preview({ making, hasFailed, children }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={[styles.box, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      {children}
      {making && (
        <View style={[styles.over, { backgroundColor: colors.frost }]}>
          <ActivityIndicator color={colors.primary} />
          <Text style={[styles.text, { color: colors.text }]}>{making}</Text>
        </View>
      )}
      {!making && hasFailed && (
        <Text style={[styles.text, styles.failure, { color: colors.danger }]}>
          {t('exportShare.actionFailed')}
        </Text>
      )}
    </View>
  );
}

/**
 * The height is fixed, so the box keeps its size whether it is empty, busy or filled. `overflow`
 * clips the progress layer to the rounded corners.
 */
const styles = StyleSheet.create({
  box: { height: 320, borderWidth: 1, borderRadius: radius.lg, overflow: 'hidden', justifyContent: 'center' },
  over: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: spacing.md },
  text: { textAlign: 'center', fontFamily: fonts.medium, fontSize: 14, lineHeight: 20 },
  failure: { padding: spacing.lg },
});
