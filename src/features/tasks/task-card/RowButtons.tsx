import { useRef, useState } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Task } from '@/data/records';
import { countText } from '@/i18n';
import { type MenuPosition, measureMenuAnchor } from '@/ui/anchored-actions';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { PageWithPlus } from './icons';
import { menuLength, type TaskMenuHandlers } from './menu-entries';
import { RowButton } from './RowButton';
import { TaskMenu } from './TaskMenu';
import { useCardLabels } from './useCardLabels';

export type RowButtonsProps = TaskMenuHandlers & {
  task: Task;
  hasChat?: boolean;
  unreadChatCount?: number;
  unseenActivityCount?: number;
  /** Gets the pressed button, at which a menu may open. */
  onAddSubtask?: (anchor: HostInstance | null) => void;
  /** Called when the menu opens and closes: in between, the row is drawn above its neighbours. */
  onMenu: (isOpen: boolean) => void;
};

type Props = RowButtonsProps & {
  /** Set for rows on a branch line, whose markers are less high. */
  isLow: boolean;
};

const AT_FIRST: MenuPosition = { right: 2, top: 0 };

/** Chat, a new subtask, and the menu of everything else. */
export function RowButtons({ isLow, onMenu, ...props }: Props) {
  const { task, hasChat, unreadChatCount = 0, unseenActivityCount = 0, onAddSubtask } = props;
  const { colors } = useAppTheme();
  const labels = useCardLabels();
  const insets = useSafeAreaInsets();
  const addButton = useRef<HostInstance>(null);
  const menuButton = useRef<HostInstance>(null);
  const [isOpen, setIsOpen] = useState(false);
  const [place, setPlace] = useState(AT_FIRST);

  const count = menuLength(props);
  if (!onAddSubtask && count === 0) return null;

  const show = (next: boolean) => {
    setIsOpen(next);
    onMenu(next);
  };
  const openMenu = () => {
    hapticFeedback.light();
    measureMenuAnchor(menuButton.current, count, insets, (position) => {
      if (position) setPlace(position);
      show(true);
    });
  };

  return (
    <View style={[styles.buttons, isLow && styles.low]}>
      {hasChat && props.onOpenChat && (
        <RowButton
          label={unreadChatCount > 0 ? `${labels.openChat}, ${countText(unreadChatCount)}` : labels.openChat}
          badge={unreadChatCount}
          onPress={props.onOpenChat}
        >
          <Ionicons name="chatbubble-outline" size={18} color={colors.muted} />
        </RowButton>
      )}
      {onAddSubtask && (
        <RowButton ref={addButton} label={labels.addSubtask} onPress={() => onAddSubtask(addButton.current)}>
          <PageWithPlus size={19} color={colors.muted} />
        </RowButton>
      )}
      {count > 0 && (
        <RowButton
          ref={menuButton}
          label={isOpen ? labels.menu.close : labels.menu.open}
          isExpanded={isOpen}
          badge={isOpen ? 0 : unseenActivityCount}
          badgeLook="plain"
          onPress={() => (isOpen ? show(false) : openMenu())}
        >
          <Ionicons name={isOpen ? 'close' : 'ellipsis-vertical'} size={16} color={colors.muted} />
        </RowButton>
      )}
      {isOpen && (
        <TaskMenu
          {...props}
          task={task}
          place={place}
          unseenActivityCount={unseenActivityCount}
          onClose={() => show(false)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', paddingTop: 8 },
  low: { paddingTop: 6 },
});
