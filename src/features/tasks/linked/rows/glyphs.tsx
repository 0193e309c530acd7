/*
 * Draws the icon for a linked item's type, in a colour that follows the theme.
 */
import { type IconName, Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { LineIcon } from '@/ui/widgets/LineIcon';
import type { LinkedType } from '../../rules/linked-entries';

/** Lines of text. */
const NoteGlyph = (props: { size: number; color: string }) => (
  <LineIcon {...props} box={24} path="M4 5.5h16M4 10h16M4 14.5h16M4 19h9" />
);

const checklistColor = (isDark: boolean): string => (isDark ? '#7FAE97' : '#6A9A82');

/**
 * The filled circle marks an open checklist; a note's icon looks the same open or closed.
 */
const checkCircle = (isOpen: boolean): IconName => (isOpen ? 'checkmark-circle' : 'checkmark-circle-outline');

type Props = { type: LinkedType; isOpen?: boolean; size?: number };

export function LinkedGlyph({ type, isOpen = false, size = 18 }: Props) {
  const { colors, isDark } = useAppTheme();
  // Notes are drawn one unit smaller: the default size of 18 gives 17 for a note and 18 for a
  // checklist.
  if (type === 'note') return <NoteGlyph size={size - 1} color={colors.warning} />;
  return <Ionicons name={checkCircle(isOpen)} size={size} color={checklistColor(isDark)} />;
}
