import { StyleSheet, Text, View } from 'react-native';
import type { SupportTicket } from '@/data/api';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Card } from '../../parts/Card';

export function TicketCard({ ticket }: { ticket: SupportTicket }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { subject, number, status, description, workspace } = ticket;
  const state = t(`support.status.${status}`);
  return (
    <Card>
      <View style={styles.top}>
        <View style={styles.texts}>
          <Text accessibilityRole="header" style={[styles.subject, { color: colors.text }]}>
            {subject}
          </Text>
          <Text style={[styles.small, { color: colors.muted }]}>{`${number} · ${state}`}</Text>
        </View>
        <View style={[styles.badge, { backgroundColor: colors.selectedSoft }]}>
          <Text style={[styles.badgeText, { color: colors.primary }]}>{state}</Text>
        </View>
      </View>
      <Text selectable style={[styles.description, { color: colors.text }]}>
        {description}
      </Text>
      {!!workspace?.name && (
        <View style={styles.workspace}>
          <Ionicons name="layers-outline" size={15} color={colors.muted} />
          <Text numberOfLines={1} style={[styles.small, styles.texts, { color: colors.muted }]}>
            {workspace.name}
          </Text>
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.md },
  texts: { flex: 1, gap: 3 },
  subject: { fontFamily: fonts.bold, fontSize: 18, lineHeight: 24 },
  small: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
  badge: { maxWidth: '45%', paddingHorizontal: 10, paddingVertical: 4, borderRadius: 12 },
  badgeText: { fontFamily: fonts.bold, fontSize: 11, lineHeight: 15 },
  description: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 21 },
  workspace: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
