import { countText } from '@/i18n';

const BUTTON = 40;
const GAP = 4;

const countOf = (badge: unknown): number => {
  const isCount = typeof badge === 'number' || (typeof badge === 'string' && badge.trim() !== '');
  const count = isCount ? Number(badge) : 0;
  return Number.isFinite(count) ? count : 0;
};

export const sumBadges = (actions: readonly { badge?: unknown }[]): number =>
  actions.reduce((sum, { badge }) => sum + countOf(badge), 0);

/** An action's label, followed by its count. */
export function labelWithCount({ label, badge }: { label: string; badge?: unknown }): string {
  const count = countOf(badge);
  return count > 0 ? `${label} (${countText(count)})` : label;
}

type Rect = { x: number; y: number; width: number; height: number };

/** The menu opens below a button in the upper half of the window, and above any other. */
export function menuPlace(
  button: Rect,
  actionCount: number,
  window: { width: number; height: number },
): { top: number; right: number } {
  const height = BUTTON * actionCount + GAP * Math.max(0, actionCount - 1);
  const isInUpperHalf = button.y + button.height / 2 < window.height / 2;
  return {
    top: isInUpperHalf ? button.y + button.height + 2 : button.y - height - 4,
    right: window.width - (button.x + button.width) - 3,
  };
}
