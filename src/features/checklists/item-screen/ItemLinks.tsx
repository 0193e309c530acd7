import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { ChecklistItemAccess } from '@/data/api';
import { referenceId } from '@/data/identity';
import type { Id } from '@/data/records';
import { useReminder } from '@/features/reminders';
import { reviewStateMeta } from '@/features/review';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { itemChatRoute } from '../item-facts/routes';
import { isReviewable } from '../item-menu/entries';
import type { ShownItem } from '../rules/item';

type Props = { checklistId: Id; access: ChecklistItemAccess; onReview: (item: ShownItem) => void };

/** Links from an item to its approval, its messages and its reminder. */
export function ItemLinks({ checklistId, access, onReview }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
  const { openReminder } = useReminder();
  const { item, review, checklist, myActions = [] } = access;
  const shown: ShownItem = { ...item, clientId: String(item._id) };
  const workspaceId = referenceId(checklist.workspaceId);
  const look = item.reviewState === 'approved' ? null : reviewStateMeta(item.reviewState, colors);
  const links: [boolean, IconName, string, string, () => void][] = [
    [
      isReviewable(shown) && (!!review?.canReview || myActions.includes('complete')),
      look?.icon ?? 'shield-checkmark-outline',
      look?.color ?? colors.primary,
      t('taskReview.menu'),
      () => onReview(shown),
    ],
    [
      true,
      'chatbubble-outline',
      colors.text,
      t(`checklistItem.actions.${myActions.includes('comment') ? 'comments' : 'readComments'}`),
      () => router.push(itemChatRoute(checklistId, item)),
    ],
    [
      workspaceId !== '',
      'alarm-outline',
      colors.text,
      t('checklistDetail.actions.reminder'),
      () =>
        openReminder({
          workspaceId,
          source: { type: 'checklistItem', id: checklistId, itemId: item._id, title: item.text },
        }),
    ],
  ];
  return (
    <View style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      {links
        .filter(([isShown]) => isShown)
        .map(([, icon, color, label, onPress], index) => (
          <Pressable
            key={label}
            accessibilityRole="button"
            onPress={onPress}
            style={({ pressed }) => [
              styles.link,
              index > 0 && { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
              pressed && styles.pressed,
            ]}
          >
            <Ionicons name={icon} size={19} color={color} />
            <Text style={[styles.label, { color: colors.text }]}>{label}</Text>
            <Ionicons name="chevron-forward" size={16} color={colors.muted} />
          </Pressable>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: radius.lg, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  link: {
    minHeight: 50,
    paddingHorizontal: spacing.lg,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
  },
  label: { flex: 1, fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  pressed: { opacity: 0.6 },
});
