/*
 * Builds the menu of a project card from the list it stands in, the user's rights and the handlers
 * that were passed. Each entry is written as a condition followed by the action, so one that
 * doesn't apply turns into `false` and is filtered out at the end. What remains keeps its order,
 * gets a haptic tap and is followed by the close entry.
 */
import type { TFunction } from 'i18next';
import type { Project } from '@/data/records';
import { countText } from '@/i18n';
import type { MenuAction } from '@/ui/action-menu';
import type { ColorPalette } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets/haptic-feedback';
import { canReview, type ProjectCardMode, pendingReviews } from './rules';

/**
 * A missing handler removes the pin and the delete entry. The assign, unarchive and restore
 * entries depend on mode and rights alone; without a handler they still show, and a press gives
 * only the tap.
 */
export type ProjectCardHandlers = {
  onUnarchive?: () => void;
  onTrash?: () => void;
  onRestore?: () => void;
  onDeleteForever?: () => void;
  onAssign?: () => void;
  onTogglePin?: () => void;
};

type Input = ProjectCardHandlers & {
  project: Project;
  mode: ProjectCardMode;
  isPinned: boolean;
  canEdit: boolean;
  canDelete: boolean;
  canAssign: boolean;
  /** Null until it is known whether the project is locked. */
  isLocked: boolean | null;
  onAdmin: () => void;
  onLock: () => void;
  onClose: () => void;
};

/**
 * The entries of a project card's menu that follow the appearance action. They needn't close the menu:
 * `runMenuAction` runs the close action first.
 */
export function projectCardActions(input: Input, t: TFunction, colors: ColorPalette): MenuAction[] {
  const { project, mode, isPinned, canEdit, canDelete, canAssign, isLocked, onTogglePin } = input;
  const inTrash = mode === 'trash';
  const pending = pendingReviews(project, mode);
  // Chosen by mode before the entry is built: in the trash without `onDeleteForever` there is no
  // delete entry, even if `onTrash` was given.
  const onDelete = inTrash ? input.onDeleteForever : input.onTrash;
  // The order here is the order in the menu.
  const actions: (MenuAction | false)[] = [
    canReview(project, mode) && {
      key: 'admin',
      icon: 'shield-checkmark-outline',
      color: pending > 0 ? colors.warning : colors.primary,
      label: pending > 0 ? `${t('projectAdmin.open')} (${countText(pending)})` : t('projectAdmin.open'),
      onPress: input.onAdmin,
    },
    !!project._id &&
      !inTrash &&
      isLocked !== null && {
        key: 'lock',
        icon: isLocked ? 'lock-open-outline' : 'lock-closed-outline',
        color: colors.primary,
        label: t(`projectLock.actions.${isLocked ? 'unlock' : 'lock'}`),
        onPress: input.onLock,
      },
    mode === 'active' &&
      !!onTogglePin && {
        key: 'pin',
        icon: isPinned ? 'star' : 'star-outline',
        color: colors.text,
        label: t(`taskCard.actions.${isPinned ? 'unpin' : 'pin'}`),
        onPress: onTogglePin,
      },
    !inTrash &&
      canAssign && {
        key: 'assign',
        variant: 'assign',
        icon: 'share-social-outline',
        color: colors.primary,
        label: t('projectCard.actions.assign'),
        onPress: input.onAssign,
      },
    mode === 'archive' &&
      canEdit && {
        key: 'unarchive',
        variant: 'archive',
        icon: 'archive',
        label: t('projectCard.actions.unarchive'),
        onPress: input.onUnarchive,
      },
    inTrash &&
      canEdit && {
        key: 'restore',
        variant: 'restore',
        icon: 'arrow-undo-outline',
        color: colors.success,
        label: t('projectCard.actions.restore'),
        onPress: input.onRestore,
      },
    canDelete &&
      !!onDelete && {
        key: 'delete',
        variant: 'delete',
        icon: inTrash ? 'trash' : 'trash-outline',
        color: colors.danger,
        label: t(`projectCard.actions.${inTrash ? 'deleteForever' : 'moveToTrash'}`),
        onPress: onDelete,
      },
  ];
  const close: MenuAction = {
    key: 'close',
    variant: 'close',
    icon: 'close',
    label: t('projectCard.actions.close'),
    onPress: input.onClose,
  };
  // `close` is added after the mapping and so gets no haptic tap from here.
  return [...actions.filter((action) => action !== false).map(withHaptic), close];
}

/**
 * Returns a copy and leaves the given action as it was. As a `const` below its user it works only
 * because `projectCardActions` is called after the module has loaded.
 */
const withHaptic = (action: MenuAction): MenuAction => ({
  ...action,
  onPress: () => {
    // The stronger tap hangs on the key `delete`, so renaming that key would silently turn it into
    // the light one.
    hapticFeedback[action.key === 'delete' ? 'warning' : 'light']();
    action.onPress?.();
  },
});
