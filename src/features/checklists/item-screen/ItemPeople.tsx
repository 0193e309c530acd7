import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { UserAvatar } from '@/ui/widgets';
import type { ChecklistItemAssignee } from '../item-people/rules/selection';
import { personIdOf } from '../rules/actors';

/** Who has the item, and what they may do to it. */
export function ItemPeople({ people }: { people: readonly ChecklistItemAssignee[] }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  if (people.length === 0) return null;
  return (
    <View style={styles.people}>
      <Text style={[styles.title, { color: colors.muted }]}>{t('checklistItem.assigneesTitle')}</Text>
      {people.map((person, index) => (
        <View key={personIdOf(person) || index} style={styles.person}>
          <UserAvatar user={person} size={30} />
          <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
            {person.fullName || person.email}
          </Text>
          {Array.isArray(person.actions) && (
            <Text numberOfLines={1} style={[styles.rights, { color: colors.muted }]}>
              {person.actions.map((action) => t(`checklistItem.permissions.${action}`)).join(' · ')}
            </Text>
          )}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  people: { gap: spacing.sm },
  title: { fontFamily: fonts.bold, fontSize: 13, lineHeight: 18 },
  person: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  name: { flex: 1, minWidth: 0, fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  rights: { maxWidth: '45%', fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
});
