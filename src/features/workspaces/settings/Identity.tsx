/*
 * Draws the head of the settings page: an icon, the workspace's name, and a line with its type and
 * the user's role. It holds no state and takes everything from `settings`, so a reload of the
 * settings is enough to update it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { useLabels } from '../parts/labels';
import { isCompany, roleOf, type Settings, textIn } from './rules/overview';

/** Which workspace this is, and what the user is in it. */
export function Identity({ settings }: { settings: Settings }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const labels = useLabels();
  // Part of a translation key, not a text to show. A company workspace leads to
  // `workspaceSettings.types.companyWorkspace`; the information section uses the shorter keys
  // `company` and `personal` from the same group.
  const type = isCompany(settings) ? 'companyWorkspace' : 'personalWorkspace';
  return (
    <View style={styles.identity}>
      <View style={[styles.icon, { backgroundColor: colors.surfaceSoft }]}>
        <Ionicons
          name={isCompany(settings) ? 'layers-outline' : 'person-outline'}
          size={26}
          color={colors.primary}
        />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={[styles.name, { color: colors.text }]}>
          {textIn(settings, 'name') || t('workspaceSettings.fallback.workspace')}
        </Text>
        <Text style={[styles.type, { color: colors.muted }]}>
          {`${t(`workspaceSettings.types.${type}`)} · ${labels.role(roleOf(settings))}`}
        </Text>
      </View>
    </View>
  );
}

/**
 * The icon's radius of 28 is half its side of 56, which makes it a circle. Change both together.
 */
const styles = StyleSheet.create({
  identity: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg, paddingTop: spacing.lg },
  icon: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center', borderRadius: 28 },
  texts: { flex: 1, gap: 3 },
  name: { fontFamily: fonts.bold, fontSize: 20, lineHeight: 26 },
  type: { fontFamily: fonts.regular, fontSize: 13.5, lineHeight: 19 },
});
