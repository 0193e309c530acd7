import Svg, { Path } from 'react-native-svg';
import { type IconName, Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import type { LinkedType } from '../../rules/linked-entries';

/** Lines of text. */
export const NoteGlyph = ({ size, color }: { size: number; color: string }) => (
  <Svg width={size} height={size} viewBox="0 0 24 24">
    <Path d="M4 5.5h16M4 10h16M4 14.5h16M4 19h9" stroke={color} strokeWidth={2} strokeLinecap="round" />
  </Svg>
);

export const checklistColor = (isDark: boolean): string => (isDark ? '#7FAE97' : '#6A9A82');

export const checkCircle = (isOpen: boolean): IconName =>
  isOpen ? 'checkmark-circle' : 'checkmark-circle-outline';

type Props = { type: LinkedType; isOpen?: boolean; size?: number };

export function LinkedGlyph({ type, isOpen = false, size = 18 }: Props) {
  const { colors, isDark } = useAppTheme();
  if (type === 'note') return <NoteGlyph size={size - 1} color={colors.warning} />;
  return <Ionicons name={checkCircle(isOpen)} size={size} color={checklistColor(isDark)} />;
}
