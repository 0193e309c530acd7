import { useRouter } from 'expo-router';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { api } from '@/data/api';
import { useLoad } from '@/ui/hooks/useLoad';
import { type IconName, Ionicons } from '@/ui/icons';
import { useIsBehindPin, useMayBeBehindPin } from '@/ui/project-lock';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { type SharedKind, type SharedRecord, sharedGroups, sharedRoute } from './rules/shared';

const ICONS: Record<SharedKind, [IconName, 'primary' | 'warning' | 'success']> = {
  projects: ['folder-outline', 'primary'],
  tasks: ['checkbox-outline', 'primary'],
  notes: ['document-text-outline', 'warning'],
  checklists: ['list-outline', 'success'],
};

/** What the user and a friend take part in together; a tap opens it. */
export default function SharedWithFriend({ userId }: { userId: string }) {
  const { colors } = useAppTheme();
  const router = useRouter();
  const { data, error, isLoading } = useLoad(() => api.getSharedWithFriend(userId), { of: userId });
  const isBehindPin = useIsBehindPin();
  const mayBeBehindPin = useMayBeBehindPin();
  const isHidden = (kind: SharedKind, { _id, projectId }: SharedRecord) => {
    if (kind === 'projects') return false;
    if (kind === 'tasks') return isBehindPin({ projectId });
    return mayBeBehindPin({ type: kind === 'notes' ? 'note' : 'checklist', id: _id });
  };
  const open = (kind: SharedKind, record: SharedRecord) => {
    hapticFeedback.light();
    const route = sharedRoute(kind, record);
    if (route) router.push(route);
  };

  const line = (text: string) => <Text style={[styles.line, { color: colors.muted }]}>{text}</Text>;
  if (error) return line('Ortak içerikler yüklenemedi.');
  if (isLoading) return <ActivityIndicator color={colors.primary} style={styles.wait} />;
  const groups = sharedGroups(data ?? {}, isHidden);
  if (groups.length === 0) return line('Birlikte olduğunuz bir içerik yok.');

  return (
    <View style={[styles.panel, { backgroundColor: colors.surface }]}>
      {groups.map(({ key, title, rows }) => (
        <View key={key}>
          <Text style={[styles.title, { color: colors.muted }]}>{`${title} (${rows.length})`}</Text>
          {rows.map(({ record, label, detail }) => (
            <Pressable
              key={record._id}
              accessibilityRole="button"
              onPress={() => open(key, record)}
              style={({ pressed }) => [styles.row, pressed && styles.pressed]}
            >
              <Ionicons name={ICONS[key][0]} size={18} color={colors[ICONS[key][1]]} />
              <View style={styles.texts}>
                <Text numberOfLines={1} style={[styles.label, { color: colors.text }]}>
                  {label}
                </Text>
                {detail !== '' && (
                  <Text numberOfLines={1} style={[styles.detail, { color: colors.muted }]}>
                    {detail}
                  </Text>
                )}
              </View>
              <Ionicons name="chevron-forward" size={16} color={colors.muted} />
            </Pressable>
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { marginBottom: spacing.md, padding: spacing.md, gap: spacing.sm, borderRadius: radius.lg },
  wait: { margin: spacing.lg },
  line: { paddingBottom: spacing.lg, fontFamily: fonts.regular, fontSize: 13.5, lineHeight: 19 },
  title: { paddingBottom: 2, fontFamily: fonts.semibold, fontSize: 12.5, lineHeight: 18 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 44 },
  pressed: { opacity: 0.6 },
  texts: { flex: 1 },
  label: { fontFamily: fonts.medium, fontSize: 14, lineHeight: 19 },
  detail: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
});
