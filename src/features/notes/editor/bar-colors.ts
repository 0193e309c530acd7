import { type AppTheme, useAppTheme } from '@/ui/theme';

const barColors = ({ isDark, colors }: AppTheme) =>
  isDark
    ? {
        ground: '#242229',
        border: '#3A3740',
        divider: '#3A3740',
        icon: colors.text,
        disabled: colors.subtleText,
        active: '#403B48',
        paletteBorder: '#47434D',
      }
    : {
        ground: '#F2EFF4',
        border: '#DDD8E1',
        divider: '#D7D2DB',
        icon: '#55515A',
        disabled: '#B9B5BC',
        active: '#DED8E4',
        paletteBorder: '#DDD8E1',
      };

export const useBarColors = () => barColors(useAppTheme());
