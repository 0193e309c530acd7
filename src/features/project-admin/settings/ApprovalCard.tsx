/*
 * Shows the switch for required task approval. Its position is read from the review and not kept
 * here, so a press only calls toggleApproval and the switch follows once the review changes.
 */
import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';
import { Toggle } from '@/ui/widgets';
import { useSettings } from '../actions/useSettings';
import { useReview, useScreen } from '../ConsoleContext';
import { SettingCard } from './SettingCard';

export function ApprovalCard() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { toggleApproval } = useSettings();
  // Reads as off while there is no review.
  const isOn = useReview((review) => !!review?.project.requireTaskApproval);
  // Keeps the switch from being pressed again during a save.
  const isSaving = useScreen((state) => state.approvalSaving);
  return (
    <SettingCard
      icon="shield-checkmark-outline"
      color={colors.primaryMedium}
      title={t('projectAdmin.approval.title')}
      text={t('projectAdmin.approval.desc')}
    >
      <Toggle
        label={t('projectAdmin.approval.title')}
        value={isOn}
        disabled={isSaving}
        onChange={(value) => void toggleApproval(value)}
      />
    </SettingCard>
  );
}
