import type { ColorPalette } from '@/ui/theme';

/** The colour of an item's flag; null where none is drawn. */
export function priorityColor(priority: string | null | undefined, colors: ColorPalette): string | null {
  switch (priority) {
    case 'urgent':
      return colors.danger;
    case 'high':
      return colors.warning;
    case 'medium':
      return colors.primary;
    case 'low':
      return colors.success;
    default:
      return null;
  }
}
