import { fonts } from '@/ui/theme';

export { UnseenDot } from './UnseenDot';

/** Added to the title's style of whatever has unseen changes. */
export const unseenTitleStyle = {
  fontFamily: fonts.extrabold,
  fontWeight: '800',
  fontStyle: 'italic',
} as const;
