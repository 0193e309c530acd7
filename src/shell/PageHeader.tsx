import type { ReactNode } from 'react';
import { StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { FittedText, PageTitle } from '@/ui/widgets';
import { HeaderButton, type HeaderButtonProps } from '@/ui/widgets/HeaderButton';
import { SidebarButton } from './sidebar';
import { useLeaveScreen } from './useLeaveScreen';

type Props = {
  title: string;
  titleStyle?: TextStyle;
  /** Below the title, on one line unless more are allowed. */
  subtitle?: string;
  subtitleLines?: number;
  subtitleStyle?: TextStyle;
  /** The accessibility label of the back button. Without it the header shows the menu button instead. */
  backLabel?: string;
  /** Props of the back button. By default it goes one step back. */
  back?: Partial<HeaderButtonProps>;
  /** Without the status bar, whose height is added. */
  height?: number;
  style?: ViewStyle;
  /** The buttons on the right. */
  children?: ReactNode;
};

/** The header of a page: a back or menu button, the title, and the page's own buttons. */
export function PageHeader(props: Props) {
  const { title, titleStyle, subtitle, subtitleLines = 1, subtitleStyle } = props;
  const { backLabel, back, height = 56, style, children } = props;
  const { colors } = useAppTheme();
  const { top } = useSafeAreaInsets();
  const leave = useLeaveScreen();
  // A single word can't take two lines: it would be broken in its middle.
  const Title = title.includes(' ') ? PageTitle : FittedText;
  return (
    <View
      style={[
        styles.header,
        !backLabel && styles.besideMenu,
        { minHeight: height + top, paddingTop: top, borderBottomColor: colors.border },
        style,
      ]}
    >
      {backLabel ? (
        <HeaderButton icon="chevron-back" label={backLabel} size={42} onPress={leave} {...back} />
      ) : (
        <SidebarButton />
      )}
      <View style={styles.titles}>
        <Title accessibilityRole="header" style={[styles.title, { color: colors.text }, titleStyle]}>
          {title}
        </Title>
        {!!subtitle && (
          <Text
            numberOfLines={subtitleLines}
            style={[styles.subtitle, { color: colors.muted }, subtitleStyle]}
          >
            {subtitle}
          </Text>
        )}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  // With this padding, the border of the menu button lines up with the edge of lists and cards.
  besideMenu: { gap: spacing.sm, paddingHorizontal: 14 },
  titles: { flex: 1 },
  title: { fontFamily: fonts.semibold, fontSize: 20, lineHeight: 26 },
  subtitle: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
});
