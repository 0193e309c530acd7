import { StyleSheet, Text, View } from 'react-native';
import type { DeletedWorkspace } from '@/data/api';
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';

type Props = {
  entry: DeletedWorkspace;
  isRestoring: boolean;
  isDisabled: boolean;
  onRestore: () => void;
};

export function DeletedRow({ entry, isRestoring, isDisabled, onRestore }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const date = formatDeviceDateTime(entry.purgeAfter, localeTag(i18n.language));
  return (
    <View style={[styles.row, { borderBottomColor: colors.borderSoft }]}>
      <View style={[styles.icon, { backgroundColor: colors.surfaceSoft }]}>
        <Ionicons name="business-outline" size={20} color={colors.primary} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
          {entry.name}
        </Text>
        <Text style={[styles.date, { color: colors.muted }]}>
          {t('workspaceLifecycle.deleted.purgeOn', { date })}
        </Text>
      </View>
      <View>
        <Button
          label={t('workspaceLifecycle.deleted.restore')}
          busy={isRestoring}
          disabled={isDisabled && !isRestoring}
          onPress={onRestore}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingVertical: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  icon: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  texts: { flex: 1, gap: 2 },
  name: { fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
  date: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
