import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { type AvatarUser, UserAvatar } from '@/ui/widgets';

type Props = {
  user: AvatarUser;
  size: number;
  name: string;
  detail?: string;
  /** What can be done with the person, at the right. */
  children?: ReactNode;
};

export function PersonRow({ user, size, name, detail, children }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.row}>
      <UserAvatar user={user} size={size} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
          {name}
        </Text>
        {!!detail && (
          <Text numberOfLines={2} style={[styles.detail, { color: colors.muted }]}>
            {detail}
          </Text>
        )}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 60,
    paddingVertical: spacing.xs,
  },
  texts: { flex: 1, gap: 2 },
  name: { fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
  detail: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
