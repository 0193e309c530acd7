import type { ColorPalette } from '@/ui/theme';

/** The sheet has colours of its own in the light theme; the dark one takes them from the palette. */
export const searchLook = (colors: ColorPalette, isDark: boolean) =>
  isDark
    ? {
        backdrop: 'rgba(0,0,0,0.58)',
        sheet: [colors.surface, colors.bg] as const,
        outline: 'rgba(255,255,255,0.08)',
        field: colors.surfaceSoft,
        fieldOutline: colors.border,
        separator: colors.border,
        circle: colors.surfaceSoft,
      }
    : {
        backdrop: 'rgba(94,109,124,0.185)',
        sheet: ['#F2F2F2', '#F6F6F6'] as const,
        outline: 'rgba(255,255,255,0.72)',
        field: 'rgba(255,255,255,0.82)',
        fieldOutline: 'rgba(143,166,185,0.5)',
        separator: 'rgba(143,166,185,0.42)',
        circle: 'rgba(79,111,134,0.11)',
      };

export type SearchLook = ReturnType<typeof searchLook>;
