import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import type { WorkspaceLike } from '@/data/card-appearance';
import { ActionMenu, type MenuAction } from '@/ui/action-menu';
import type { AnchorRect } from '@/ui/anchor';
import { useSortableCell } from '@/ui/masonry';
import { spacing, useAppTheme } from '@/ui/theme';
import { FolderCard, type FolderCardProps } from './frame';
import { useAppearanceAction } from './useAppearanceAction';

type FrameProps = Pick<
  FolderCardProps,
  'variant' | 'standsOut' | 'assigned' | 'assignedLabel' | 'scopeLabel' | 'pinned' | 'selected' | 'children'
>;

type Props = FrameProps & {
  /** The workspace whose card appearance is used. */
  workspace: WorkspaceLike;
  /** For cards that never grow with their content. */
  fixedHeight?: number;
  selectionMode?: boolean;
  /** Shown after the card's own appearance action. The last one, with the key "close", closes the menu. */
  actions: readonly MenuAction[];
  menuOpen: boolean;
  onOpenMenu?: () => void;
  onTogglePin?: () => void;
  onPress?: (event: GestureResponderEvent) => void;
  onLongPress?: (event: GestureResponderEvent) => void;
  /** What the card opens over the screen. */
  sheets?: ReactNode;
};

/** A card's place in its list: its size there, its menu, and how it shares touches with the grid. */
export function CardShell(props: Props) {
  const { workspace, fixedHeight, selectionMode = false, actions, menuOpen, onOpenMenu } = props;
  const { pinned = false, onTogglePin, onPress, onLongPress, sheets, ...frame } = props;
  const { colors, isDark } = useAppTheme();
  const cell = useSortableCell();
  const appearance = useAppearanceAction(workspace);
  const [anchor, setAnchor] = useState<AnchorRect | null>(null);

  // Forget the old anchor: the menu may next open without a press on its button, after the card has moved.
  if (!menuOpen && anchor) setAnchor(null);
  const raise = useEffectEvent((open: boolean) => cell?.raise(open));
  useEffect(() => raise(menuOpen), [menuOpen]);

  const allActions = appearance.action ? [appearance.action, ...actions] : actions;
  const hasMenu = !selectionMode && !!onOpenMenu && allActions.some(({ key }) => key !== 'close');
  const growsWithContent = !!cell && !fixedHeight;

  return (
    <View
      style={[
        cell ? styles.inCell : styles.inRow,
        !growsWithContent && { height: fixedHeight ?? CARD_HEIGHT },
        menuOpen && styles.raised,
      ]}
    >
      <FolderCard
        {...frame}
        isDark={isDark}
        menuOpen={menuOpen}
        cardAppearance={appearance.cardAppearance}
        highlightColor={colors.primary}
        selectedIconColor={colors.fabIcon}
        pinned={pinned}
        showPin={pinned && !selectionMode}
        onTogglePin={pinned ? onTogglePin : undefined}
        showMenu={hasMenu}
        onMenuPress={(rect) => {
          setAnchor(rect);
          onOpenMenu?.();
        }}
        onPress={
          onPress &&
          ((event) => {
            if (!cell?.pressBlocked()) onPress(event);
          })
        }
        onLongPress={cell?.managesHold ? undefined : onLongPress}
        autoHeight={growsWithContent}
        style={growsWithContent ? styles.growing : styles.filling}
      />
      {menuOpen && !selectionMode && (
        <View style={styles.menuLayer}>
          <ActionMenu actions={allActions} anchorRect={anchor} />
        </View>
      )}
      {appearance.sheet}
      {sheets}
    </View>
  );
}

const CARD_HEIGHT = 180;

const styles = StyleSheet.create({
  inRow: { width: '48.2%', marginBottom: spacing.md, zIndex: 1 },
  inCell: { width: '100%', zIndex: 1 },
  raised: { zIndex: 100, elevation: 12 },
  growing: { width: '100%', marginBottom: 0 },
  filling: { width: '100%', height: '100%', marginBottom: 0 },
  menuLayer: { ...StyleSheet.absoluteFill, zIndex: 100, pointerEvents: 'box-none' },
});
