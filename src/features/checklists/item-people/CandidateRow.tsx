import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { ItemAction } from '@/data/api';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, onPrimary, radius, spacing, useAppTheme } from '@/ui/theme';
import { UserAvatar } from '@/ui/widgets';
import type { Candidate } from './rules/candidates';
import { ITEM_PERMISSIONS } from './rules/selection';

const ICONS: Record<ItemAction, IconName> = {
  complete: 'checkmark-circle-outline',
  edit: 'create-outline',
  comment: 'chatbubble-outline',
};

type Props = {
  person: Candidate;
  /** Undefined for somebody who isn't chosen. */
  actions: readonly ItemAction[] | undefined;
  onToggle: () => void;
  onToggleAction: (action: ItemAction) => void;
};

/** One person with the rights that they get. */
export function CandidateRow({ person, actions, onToggle, onToggleAction }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { fullName, email } = person;
  return (
    <View style={[styles.person, actions && { backgroundColor: colors.surfaceSoft }]}>
      <Pressable
        accessibilityRole="checkbox"
        aria-checked={!!actions}
        accessibilityLabel={fullName || email}
        onPress={onToggle}
        style={styles.row}
      >
        <UserAvatar user={person} size={34} />
        <View style={styles.names}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
            {fullName || email}
          </Text>
          {!!email && (
            <Text numberOfLines={1} style={[styles.email, { color: colors.muted }]}>
              {email}
            </Text>
          )}
        </View>
        <Ionicons
          name={actions ? 'checkmark-circle' : 'ellipse-outline'}
          size={22}
          color={actions ? colors.primary : colors.border}
        />
      </Pressable>
      {actions && (
        <View style={styles.chips}>
          <View style={[styles.chip, styles.fixed, { borderColor: colors.border }]}>
            <Ionicons name="eye-outline" size={13} color={colors.muted} />
            <Text style={[styles.label, { color: colors.muted }]}>{t('checklistItem.permissions.view')}</Text>
          </View>
          {ITEM_PERMISSIONS.map((action) => {
            const isOn = actions.includes(action);
            const color = isOn ? onPrimary(colors) : colors.text;
            return (
              <Pressable
                key={action}
                accessibilityRole="switch"
                aria-checked={isOn}
                onPress={() => onToggleAction(action)}
                style={[
                  styles.chip,
                  { borderColor: isOn ? colors.primary : colors.border },
                  isOn && { backgroundColor: colors.primary },
                ]}
              >
                <Ionicons name={ICONS[action]} size={13} color={color} />
                <Text style={[styles.label, { color }]}>{t(`checklistItem.permissions.${action}`)}</Text>
              </Pressable>
            );
          })}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  person: { padding: spacing.sm, gap: spacing.sm, borderRadius: radius.md },
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  names: { flex: 1, minWidth: 0 },
  name: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  email: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    minHeight: 30,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    borderRadius: 15,
    borderWidth: 1,
  },
  fixed: { borderStyle: 'dashed' },
  label: { fontFamily: fonts.semibold, fontSize: 12, lineHeight: 16 },
});
