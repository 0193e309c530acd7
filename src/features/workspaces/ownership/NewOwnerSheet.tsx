import { ActivityIndicator, Pressable, StyleSheet, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { WorkspaceMember } from '@/data/api';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { Sheet, SheetHeader } from '@/ui/sheet';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { InnerList } from '../parts/InnerList';
import { useLabels } from '../parts/labels';
import { PersonRow } from '../parts/PersonRow';
import { memberRowId } from '../settings/rules/overview';

type Props = {
  members: WorkspaceMember[];
  isBusy: boolean;
  onChoose: (member: WorkspaceMember) => void;
  onClose: () => void;
};

export function NewOwnerSheet({ members, isBusy, onChoose, onClose }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const labels = useLabels();
  return (
    <Sheet visible busy={isBusy} animation="slide" maxHeight={0.86} handle={colors.border} onClose={onClose}>
      <SheetHeader
        title={t('workspaceLifecycle.transfer.pickTitle')}
        subtitle={t('workspaceLifecycle.transfer.hint')}
        closeLabel={t('common.cancel')}
      />
      <InnerList
        data={members}
        contentContainerStyle={[styles.list, { paddingBottom: bottom + spacing.lg }]}
        empty={
          <Text style={[styles.empty, { color: colors.muted }]}>
            {t('workspaceLifecycle.transfer.empty')}
          </Text>
        }
        draw={(member) => (
          <Pressable
            key={memberRowId(member)}
            accessibilityRole="button"
            disabled={isBusy}
            onPress={() => onChoose(member)}
            style={({ pressed }) => pressed && styles.pressed}
          >
            <PersonRow
              user={member.user}
              size={38}
              name={member.user?.fullName || t('workspaceSettings.fallback.user')}
              detail={labels.role(member.role)}
            >
              {isBusy ? (
                <ActivityIndicator size="small" color={colors.muted} />
              ) : (
                <Ionicons name="chevron-forward" size={18} color={colors.muted} />
              )}
            </PersonRow>
          </Pressable>
        )}
      />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 20 },
  empty: { paddingVertical: spacing.xl, textAlign: 'center', fontFamily: fonts.regular, fontSize: 14 },
  pressed: { opacity: 0.6 },
});
