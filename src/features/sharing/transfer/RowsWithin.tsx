/*
 * Turns the load state of an expanded row into a spinner, the rows themselves, or one line of text
 * for a failed or empty result.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import type { Inside } from './usePlaces';

type Props<T> = { inside: Inside<T>; emptyText: string; children: (row: T) => ReactNode };

/** The rows inside an expanded row, once they are loaded. */
export function RowsWithin<T>({ inside, emptyText, children }: Props<T>) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Undefined means that no read has begun, which looks the same as loading.
  if (inside === undefined || inside === 'loading') return <ActivityIndicator color={colors.primary} />;
  // The failure test must come first: 'failed' is a string with a length above 0, so the length
  // alone would let it through to `map`.
  if (inside !== 'failed' && inside.length > 0) return inside.map(children);
  const text = inside === 'failed' ? t('resourceShare.errors.loadFailed') : emptyText;
  return <Text style={[styles.text, { color: colors.muted }]}>{text}</Text>;
}

const styles = StyleSheet.create({
  text: { paddingVertical: spacing.sm, textAlign: 'center', fontFamily: fonts.regular, fontSize: 13 },
});
