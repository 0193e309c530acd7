import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '../theme';
import { Boundary } from './Boundary';

type Props = { record: unknown; draw: () => ReactNode };

/** Draws a record's card or row. If that fails, an error text takes its place, and the others stay. */
export function RecordBoundary({ record, draw }: Props) {
  return (
    <Boundary subject={record} fallback={() => <Undrawable />}>
      <Drawing draw={draw} />
    </Boundary>
  );
}

const Drawing = ({ draw }: Pick<Props, 'draw'>) => draw();

/** Takes the place of a failed card. It needs a height: a grid draws the next cards once those before them are measured. */
function Undrawable() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return <Text style={[styles.text, { color: colors.muted }]}>{t('userErrors.generic')}</Text>;
}

const styles = StyleSheet.create({
  text: { flex: 1, padding: spacing.md, fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
