import { useState } from 'react';
import { useAppTheme } from '@/ui/theme';
import { defaultInk, shownInk } from '@/ui/theme/ink';
import { WIDTHS } from '../drawing/pens';

/** The colour and width of the pen. The default colour follows the theme. */
export function usePen() {
  const { isDark } = useAppTheme();
  const [color, setColor] = useState(defaultInk(isDark));
  const [width, setWidth] = useState<number>(WIDTHS[1]);
  return { color: shownInk(color, isDark), setColor, width, setWidth };
}
