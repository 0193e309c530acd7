/*
 * Merges the style groups into a single sheet. They share one set of names: if two groups used the
 * same one, the later spread would silently replace the earlier.
 */
import { StyleSheet } from 'react-native';
import { dayStyles } from './day-styles';
import { frameStyles } from './frame-styles';
import { guideStyles } from './guide-styles';
import { menuStyles } from './menu-styles';
import type { HomePalette } from './palette';
import { quickTaskStyles } from './quick-task-styles';
import { rowStyles } from './row-styles';
import { surfaceOf } from './surface';

/** The one style sheet of home. */
export function createStyles(palette: HomePalette, { flat = false }: { flat?: boolean } = {}) {
  // Computed once, so that the groups which take it draw their cards alike.
  const surface = surfaceOf(palette, flat);
  return StyleSheet.create({
    ...frameStyles(palette, surface),
    ...rowStyles(palette, surface),
    ...dayStyles(palette, surface),
    ...guideStyles(palette, surface),
    ...menuStyles(palette),
    ...quickTaskStyles(palette),
  });
}

export type HomeStyles = ReturnType<typeof createStyles>;
