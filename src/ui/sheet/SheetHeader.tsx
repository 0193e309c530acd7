import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { normalizeLanguage, upperIn, useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '../icons';
import { fonts, radius, spacing, useAppTheme } from '../theme';
import { useSheet } from './SheetContext';

type Props = {
  title?: string;
  titleLines?: number;
  titleStyle?: TextStyle;
  /** A small line in capitals above the title. */
  eyebrow?: string;
  eyebrowColor?: string;
  subtitle?: string;
  subtitleLines?: number;
  icon?: IconName;
  closeLabel: string;
  closeColor?: string;
  /** The close button is a smaller, round one. */
  roundClose?: boolean;
  style?: ViewStyle;
  /** Stands before the close button. */
  children?: ReactNode;
};

/** The top of a sheet: what it is about, and the button that closes it. */
export function SheetHeader(props: Props) {
  const { title, titleLines, titleStyle, eyebrow, eyebrowColor, subtitle, subtitleLines } = props;
  const { i18n } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={[styles.header, props.style]}>
      {props.icon && (
        <Ionicons name={props.icon} size={22} color={colors.primary} style={!subtitle && styles.icon} />
      )}
      <View style={styles.titles}>
        {eyebrow && (
          <Text
            accessibilityRole={title ? undefined : 'header'}
            style={[styles.eyebrow, { color: eyebrowColor ?? colors.muted }]}
          >
            {upperIn(normalizeLanguage(i18n.language), eyebrow)}
          </Text>
        )}
        {title && (
          <Text
            accessibilityRole="header"
            numberOfLines={titleLines}
            style={[styles.title, { color: colors.text }, titleStyle]}
          >
            {title}
          </Text>
        )}
        {subtitle && (
          <Text numberOfLines={subtitleLines} style={[styles.subtitle, { color: colors.muted }]}>
            {subtitle}
          </Text>
        )}
      </View>
      {props.children}
      <CloseButton label={props.closeLabel} color={props.closeColor} round={props.roundClose} />
    </View>
  );
}

type CloseProps = { label: string; color?: string; round?: boolean };

function CloseButton({ label, color, round = false }: CloseProps) {
  const { colors } = useAppTheme();
  const { busy, close } = useSheet();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={busy}
      hitSlop={round ? 8 : 6}
      onPress={close}
      style={[styles.close, round && styles.roundClose, { backgroundColor: color ?? colors.surfaceSoft }]}
    >
      <Ionicons name="close" size={19} color={colors.text} />
    </Pressable>
  );
}

const CLOSE_SIZE = 36;

const styles = StyleSheet.create({
  header: {
    paddingTop: spacing.lg,
    paddingBottom: spacing.md,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: spacing.md,
  },
  icon: { marginTop: (CLOSE_SIZE - 22) / 2 },
  // A title by itself stands level with the close button.
  titles: { flex: 1, minHeight: CLOSE_SIZE, justifyContent: 'center', gap: 3 },
  eyebrow: { fontFamily: fonts.bold, fontSize: 11, lineHeight: 15, letterSpacing: 0.6 },
  title: { fontFamily: fonts.bold, fontSize: 18, lineHeight: 24 },
  subtitle: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
  close: {
    width: CLOSE_SIZE,
    height: CLOSE_SIZE,
    borderRadius: radius.md,
    alignItems: 'center',
    justifyContent: 'center',
  },
  roundClose: { width: 32, height: 32, borderRadius: 16 },
});
