import { ownEntry } from '@/data/own-entry';
import type { ColorPalette } from '@/ui/theme';

/** The colour for the percentage of work that was approved at the first try. */
export function rateColor(rate: number, colors: ColorPalette): string {
  if (rate >= 80) return colors.success;
  return rate >= 50 ? colors.warning : colors.danger;
}

export function riskColor(risk: string | undefined, colors: ColorPalette): string {
  const known: Record<string, string> = { high: colors.danger, medium: colors.warning, low: colors.success };
  return ownEntry(known, risk ?? '') ?? colors.muted;
}
