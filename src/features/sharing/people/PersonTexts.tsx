import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, useAppTheme } from '@/ui/theme';
import { PermissionIcons } from '../look/PermissionIcons';
import type { ListedPerson } from './listing';

/** The person's name, role, kind of access, and rights. */
export function PersonTexts({ person, name }: { person: ListedPerson; name: string }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { share, role, isInherited, isInvited } = person;
  const meta = [
    role && t(`workspaceSettings.roles.${role}`),
    isInherited && t('assigneeModal.inheritedCaption'),
    isInvited && !share && t('resourceShare.invitedBadge'),
  ].filter(Boolean);
  const keys = share?.actions ?? share?.permissions;
  return (
    <View style={styles.texts}>
      <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
        {name}
      </Text>
      {meta.length > 0 && <Text style={[styles.meta, { color: colors.muted }]}>{meta.join(' · ')}</Text>}
      {share && <PermissionIcons keys={keys?.filter((key) => key !== 'assign')} />}
    </View>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1, gap: 2 },
  name: { fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
  meta: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
});
