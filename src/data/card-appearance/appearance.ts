import { referenceId } from '../identity';
import type { Reference } from '../records';

export const WORKSPACE_CARD_EFFECTS = Object.freeze({
  NONE: 'none',
  BORDER: 'border',
  SHADOW: 'shadow',
  ACCENT_LEFT: 'accent_left',
  ACCENT_TOP: 'accent_top',
} as const);

export type WorkspaceCardEffect = (typeof WORKSPACE_CARD_EFFECTS)[keyof typeof WORKSPACE_CARD_EFFECTS];

export const DEFAULT_WORKSPACE_CARD_COLORS: readonly string[] = Object.freeze([
  '#7C5CFC',
  '#38C9D4',
  '#F08AB5',
]);

/** How a user's cards of one workspace are decorated. */
export type WorkspaceCardAppearance =
  | { effect: 'none'; colors: []; colorCount?: undefined }
  | { effect: Exclude<WorkspaceCardEffect, 'none'>; colorCount: number; colors: string[] };

/** Unchecked data from the server, the device or an editor. */
export type AppearanceInput = { effect?: unknown; colorCount?: unknown; colors?: unknown } | null | undefined;

const EFFECTS: readonly unknown[] = Object.values(WORKSPACE_CARD_EFFECTS);
const COLOR = /^#[0-9A-F]{6}$/;

const isCount = (count: number) => count === 1 || count === 2 || count === 3;

function countOf({ colorCount }: NonNullable<AppearanceInput>, colors: readonly unknown[]): number {
  const count = Number(colorCount);
  if (isCount(count)) return count;
  return isCount(colors.length) ? colors.length : 2;
}

/** The normalized appearance, or null if its colours can't be drawn. */
export function normalizeWorkspaceCardAppearance(
  value: AppearanceInput,
  { allowNone = true } = {},
): WorkspaceCardAppearance | null {
  const effect = (EFFECTS.includes(value?.effect) ? value?.effect : 'none') as WorkspaceCardEffect;
  if (!value || effect === 'none') return allowNone ? { effect: 'none', colors: [] } : null;

  const given: readonly unknown[] = Array.isArray(value.colors) ? value.colors : [];
  const colorCount = countOf(value, given);
  const colors = given.slice(0, colorCount).map((color) => String(color).trim().toUpperCase());
  const complete = colors.length === colorCount && colors.every((color) => COLOR.test(color));
  const allEqual = colorCount > 1 && new Set(colors).size === 1;
  return complete && !allEqual ? { effect, colorCount, colors } : null;
}

export type WorkspaceLike = Reference | undefined;

export const workspaceKeyOf = (workspace: WorkspaceLike): string => referenceId(workspace).trim();

export type Appearances = ReadonlyMap<string, WorkspaceCardAppearance>;

/**
 * Appearances by workspace; later entries replace earlier ones. `includeNone` keeps the effect "none", which
 * stands for a removal that the server doesn't know yet.
 */
export function normalizeItems(
  entries: Iterable<readonly [WorkspaceLike, AppearanceInput]>,
  { includeNone = false } = {},
): Appearances {
  const appearances = new Map<string, WorkspaceCardAppearance>();
  for (const [workspace, value] of entries) {
    const key = workspaceKeyOf(workspace);
    const appearance = normalizeWorkspaceCardAppearance(value, { allowNone: includeNone });
    if (key && appearance) appearances.set(key, appearance);
  }
  return appearances;
}
