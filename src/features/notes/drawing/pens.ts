import { defaultInk } from '@/ui/theme/ink';

export const PALETTE = [defaultInk(false), '#E36A7E', '#E4A24A', '#3AA57D', '#5278C7', '#8C67B5'] as const;
export const WIDTHS = [2, 4, 7] as const;
