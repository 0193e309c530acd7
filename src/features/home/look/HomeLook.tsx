/*
 * Builds the palette and the style sheet from the app's theme and shares both through a context,
 * which home's components read with useHomeLook.
 */
import { createContext, type ReactNode, useContext } from 'react';
import { useAppTheme } from '@/ui/theme';
import { type HomePalette, homePalette } from './palette';
import { createStyles, type HomeStyles } from './styles';

type Look = { palette: HomePalette; styles: HomeStyles };

const LookContext = createContext<Look | null>(null);

/** Gives every part of home the same colours and styles. */
export function HomeLook({ flat, children }: { flat: boolean; children: ReactNode }) {
  const { colors, isDark } = useAppTheme();
  const palette = homePalette(colors, isDark);
  const styles = createStyles(palette, { flat });
  return <LookContext value={{ palette, styles }}>{children}</LookContext>;
}

export function useHomeLook(): Look {
  const look = useContext(LookContext);
  // The context starts as null, so a component rendered outside HomeLook fails here at once
  // instead of drawing without styles.
  if (!look) throw new Error('Only home has this look.');
  return look;
}
