import { useAppTheme } from '@/ui/theme';
import { createStyles, type TaskScreenStyles } from './styles';

const sheets = new Map<string, TaskScreenStyles>();

/** One style sheet for each theme, shared by all rows. */
export function useTaskScreenStyles(): TaskScreenStyles {
  const { colors, isDark } = useAppTheme();
  const key = `${isDark} ${colors.bg} ${colors.primary}`;
  const known = sheets.get(key) ?? createStyles(colors, isDark);
  sheets.set(key, known);
  return known;
}
