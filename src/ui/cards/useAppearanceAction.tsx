import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { type WorkspaceLike, workspaceKeyOf } from '@/data/card-appearance';
import type { MenuAction } from '@/ui/action-menu';
import { ProjectCardAppearanceModal, useWorkspaceCardAppearance } from '@/ui/card-appearance';
import { useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';

/** The first entry of each card's menu and its sheet: they set the look of all cards of the workspace. */
export function useAppearanceAction(workspace: WorkspaceLike) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [isOpen, setIsOpen] = useState(false);
  const { appearance, cardAppearance, pending, setAppearance } = useWorkspaceCardAppearance(workspace);
  const action: MenuAction | null = workspaceKeyOf(workspace)
    ? {
        key: 'appearance',
        icon: 'settings-outline',
        label: t('projectCard.actions.appearance'),
        color: colors.primary,
        onPress: () => {
          hapticFeedback.light();
          setIsOpen(true);
        },
      }
    : null;
  const sheet = isOpen && (
    <ProjectCardAppearanceModal
      visible
      value={appearance}
      pending={pending}
      onSave={setAppearance}
      onClose={() => setIsOpen(false)}
    />
  );
  return { cardAppearance, action, sheet };
}
