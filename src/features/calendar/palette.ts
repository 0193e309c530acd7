import { useAppTheme } from '@/ui/theme';
import type { ContentType } from './entries/types';

type TypeColors = Record<ContentType | 'selection' | 'shared', string>;

/** The calendar's own colours. `task` is also its accent; `shared` marks what lies in a company workspace. */
export const CALENDAR_TYPE_COLORS: { light: TypeColors; dark: TypeColors } = {
  light: {
    task: '#C9794F',
    note: '#C79A3A',
    checklist: '#8C9A5B',
    project: '#9A7092',
    selection: '#B7666A',
    shared: '#9C7B5E',
  },
  dark: {
    task: '#E2A080',
    note: '#DFC076',
    checklist: '#B6C784',
    project: '#C9A1C0',
    selection: '#D99A9D',
    shared: '#C9AA8E',
  },
};

export const useTypeColors = (): TypeColors => CALENDAR_TYPE_COLORS[useAppTheme().isDark ? 'dark' : 'light'];

/** A pale background for text and icons of the same colour. */
export const tintOf = (color: string): string => `${color}18`;
