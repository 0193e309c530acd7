import {
  type AppearanceInput,
  DEFAULT_WORKSPACE_CARD_COLORS,
  normalizeWorkspaceCardAppearance,
  type WorkspaceCardAppearance,
  type WorkspaceCardEffect,
} from '@/data/card-appearance';
import { APPEARANCE_THEMES, type AppearanceTheme, QUICK_COLORS } from './colors';

/** What is being edited: three colours are always kept, of which the first `count` are in use. */
export type AppearanceDraft = {
  effect: WorkspaceCardEffect;
  count: number;
  slots: readonly string[];
  active: number;
};

const SLOTS = 3;

const filledSlots = (colors: readonly string[]): string[] =>
  [...colors, ...DEFAULT_WORKSPACE_CARD_COLORS.filter((color) => !colors.includes(color))].slice(0, SLOTS);

export function draftOf(value: AppearanceInput): AppearanceDraft {
  const appearance = value ? normalizeWorkspaceCardAppearance(value) : null;
  return {
    effect: appearance?.effect ?? 'shadow',
    count: appearance?.colorCount ?? SLOTS,
    slots: filledSlots(appearance?.colors ?? []),
    active: 0,
  };
}

export const colorsInUse = ({ slots, count }: AppearanceDraft): string[] => slots.slice(0, count);

/** What would be saved, or null while the colours aren't valid. */
export const appearanceOf = (draft: AppearanceDraft): WorkspaceCardAppearance | null =>
  normalizeWorkspaceCardAppearance({
    effect: draft.effect,
    colorCount: draft.count,
    colors: colorsInUse(draft),
  });

export function themeOf(draft: AppearanceDraft): AppearanceTheme | undefined {
  const colors = colorsInUse(draft).join();
  return APPEARANCE_THEMES.find((theme) => theme.colors.join() === colors);
}

export const isAccent = (effect: WorkspaceCardEffect): boolean => effect.startsWith('accent');

/** Choosing the accent line again keeps it on its edge, left or top. */
export const withEffect = (draft: AppearanceDraft, effect: WorkspaceCardEffect): AppearanceDraft => ({
  ...draft,
  effect: isAccent(effect) && isAccent(draft.effect) ? draft.effect : effect,
});

export const withTheme = (draft: AppearanceDraft, { colors }: AppearanceTheme): AppearanceDraft => ({
  ...draft,
  count: colors.length,
  slots: filledSlots(colors),
  active: 0,
});

export const withActiveColor = (draft: AppearanceDraft, color: string): AppearanceDraft => ({
  ...draft,
  slots: draft.slots.map((slot, index) => (index === draft.active ? color.toUpperCase() : slot)),
});

/** Removes everything that can't be part of a colour code from a typed text. */
export const typedColor = (text: string): string =>
  text
    .replace(/[^#0-9a-f]/gi, '')
    .slice(0, 7)
    .toUpperCase();

/** The removed colour moves behind those in use, so that adding slots brings it back. */
export function withoutSlot(draft: AppearanceDraft, removed: number): AppearanceDraft {
  const { slots, count, active } = draft;
  if (count < 2) return draft;
  const kept = slots.filter((_, index) => index !== removed);
  return {
    ...draft,
    slots: [...kept, slots[removed]!],
    count: count - 1,
    active: Math.max(0, Math.min(active > removed ? active - 1 : active, count - 2)),
  };
}

export function withAddedSlot(draft: AppearanceDraft): AppearanceDraft {
  const { slots, count } = draft;
  if (count >= SLOTS) return draft;
  const used = colorsInUse(draft);
  const isFree = (color: string) => !used.includes(color);
  const color = [slots[count]!, ...QUICK_COLORS, ...DEFAULT_WORKSPACE_CARD_COLORS].find(isFree)!;
  return {
    ...draft,
    slots: slots.map((slot, index) => (index === count ? color : slot)),
    count: count + 1,
    active: count,
  };
}
