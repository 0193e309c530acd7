import { fonts } from '@/ui/theme';

export { UnseenDot } from './UnseenDot';

/** The additional style of a title while its record has unseen changes. */
export const unseenTitleStyle = {
  fontFamily: fonts.extrabold,
  fontWeight: '800',
  fontStyle: 'italic',
} as const;
