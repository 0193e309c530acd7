import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { canDeleteResource, canManageResourcePermissions, canShareResource } from '@/data/permissions';
import { useProjectRemoval } from '@/features/projects';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { openNext, useConsole, useReview, useScreen } from '../ConsoleContext';

export function ActivityRow() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useConsole();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => openNext(screen, { kind: 'activity' })}
      style={({ pressed }) => [styles.activity, pressed && styles.pressed]}
    >
      <Ionicons name="time-outline" size={19} color={colors.primary} />
      <Text style={[styles.activityLabel, { color: colors.text }]}>{t('tasksPage.info.activity')}</Text>
      <Ionicons name="chevron-forward" size={17} color={colors.subtleText} />
    </Pressable>
  );
}

/** What can be done with the project as a whole. */
export function SettingsButtons({ title }: { title: string }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
  const { projectId, screen } = useConsole();
  const project = useScreen((state) => state.project);
  const mayDelete = useReview((review) => !!review?.project.canDelete) || canDeleteResource(project);
  const mayShare = canShareResource(project) || canManageResourcePermissions(project);
  const { askToArchive, askToDelete } = useProjectRemoval({
    projectId,
    title,
    onStart: () => screen.set({ layer: null }),
    onRemoved: () => router.replace('/projects'),
  });
  if (!mayShare && !mayDelete) return null;
  return (
    <View style={styles.buttons}>
      {mayShare && (
        <Button
          icon="share-social-outline"
          label={t('projectCard.actions.assign')}
          color={colors.primary}
          onPress={() => {
            hapticFeedback.light();
            openNext(screen, { kind: 'share' });
          }}
        />
      )}
      {mayDelete && (
        <>
          <Button
            icon="archive-outline"
            label={t('tasksPage.actions.archive')}
            color={colors.warning}
            onPress={askToArchive}
          />
          <Button
            icon="trash-outline"
            label={t('tasksPage.projectDelete.action')}
            color={colors.danger}
            onPress={askToDelete}
          />
        </>
      )}
    </View>
  );
}

type ButtonProps = { icon: IconName; label: string; color: string; onPress: () => void };

function Button({ icon, label, color, onPress }: ButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { borderColor: `${color}55`, backgroundColor: `${color}14` },
        pressed && styles.pressed,
      ]}
    >
      <Ionicons name={icon} size={18} color={color} />
      <Text numberOfLines={1} style={[styles.label, { color }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  activity: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  activityLabel: { flex: 1, fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  pressed: { opacity: 0.7 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  button: {
    flexGrow: 1,
    minHeight: 46,
    paddingHorizontal: spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderWidth: 1,
    borderRadius: 14,
  },
  label: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 14, lineHeight: 19 },
});
