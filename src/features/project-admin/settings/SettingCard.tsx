/*
 * Puts an icon, a title with its explanation and a control into one row of a panel. It knows
 * nothing of the setting itself: the texts and the control come from the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Panel } from './Panel';

/**
 * The colour is for the icon only; the children are placed after the texts.
 */
type Props = { icon: IconName; color: string; title: string; text: string; children: ReactNode };

/** One setting of the project: what it does, with its control on the right. */
export function SettingCard({ icon, color, title, text, children }: Props) {
  const { colors } = useAppTheme();
  return (
    <Panel>
      <View style={styles.row}>
        <Ionicons name={icon} size={22} color={color} />
        <View style={styles.texts}>
          <Text style={[styles.title, { color: colors.text }]}>{title}</Text>
          <Text style={[styles.text, { color: colors.muted }]}>{text}</Text>
        </View>
        {children}
      </View>
    </Panel>
  );
}

/**
 * The texts take the free width, which pushes the control to the end of the row and makes long
 * texts wrap.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: spacing.md, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  text: { fontFamily: fonts.regular, fontSize: 12.5, lineHeight: 17 },
});
