import { ownEntry } from '@/data/own-entry';
import type { TaskReviewState } from '@/data/records';
import type { IconName } from '@/ui/icons';
import type { ColorPalette } from '@/ui/theme';

type MaybeState = TaskReviewState | string | null | undefined;

const LOOKS: Record<TaskReviewState, { icon: IconName; color: 'warning' | 'danger' | 'success' }> = {
  pending: { icon: 'hourglass-outline', color: 'warning' },
  changes_requested: { icon: 'arrow-undo', color: 'danger' },
  approved: { icon: 'shield-checkmark-outline', color: 'success' },
};

/** How a review state is drawn; null without one, or for one that this version doesn't know. */
export function reviewStateMeta(
  state: MaybeState,
  colors: ColorPalette,
): { icon: IconName; color: string } | null {
  const look = ownEntry(LOOKS, state ?? '');
  return look ? { icon: look.icon, color: colors[look.color] } : null;
}

type Reviewed = { status?: string; done?: boolean; reviewState?: MaybeState };
type CheckboxLook = { checked: boolean; color?: string; icon: IconName };

/** How a tick box shows that its work waits for a reviewer or was sent back. */
export function reviewCheckbox(record: Reviewed, colors: ColorPalette): CheckboxLook {
  const isDone = record.status === 'done' || record.done === true;
  const meta =
    isDone || record.reviewState === 'approved' ? null : reviewStateMeta(record.reviewState, colors);
  return meta ? { checked: true, ...meta } : { checked: isDone, icon: 'checkmark' };
}
