import { fonts } from '@/ui/theme';

export { UnseenDot } from './UnseenDot';

/** Laid over the title of what has unseen changes. */
export const unseenTitleStyle = {
  fontFamily: fonts.extrabold,
  fontWeight: '800',
  fontStyle: 'italic',
} as const;
