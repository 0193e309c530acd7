import { useRef, useState } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Task } from '@/data/records';
import { useAppLanguage, useTranslation } from '@/i18n';
import {
  afterMenuClose,
  type MenuPosition,
  measureMenuAnchor,
  ResourceHeaderActions,
} from '@/ui/anchored-actions';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { PageWithPlus } from './icons';
import { countText, type TaskMenuHandlers, taskMenuEntries } from './menu-entries';
import { RowButton } from './RowButton';

export type RowButtonsProps = TaskMenuHandlers & {
  task: Task;
  hasChat?: boolean;
  unreadChatCount?: number;
  unseenActivityCount?: number;
  /** Gets the pressed button, at which a menu may open. */
  onAddSubtask?: (anchor: HostInstance | null) => void;
  /** The row is drawn above its neighbours meanwhile. */
  onMenu: (isOpen: boolean) => void;
};

const AT_FIRST: MenuPosition = { right: 2, top: 0 };
const MENU_WIDTH = 170;

/** Chat, a new subtask, and the menu of everything else. */
export function RowButtons(props: RowButtonsProps) {
  const { task, hasChat, unreadChatCount = 0, unseenActivityCount = 0, onAddSubtask, onMenu } = props;
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const { colors, isDark } = useAppTheme();
  const insets = useSafeAreaInsets();
  const addButton = useRef<HostInstance>(null);
  const menuButton = useRef<HostInstance>(null);
  const [isOpen, setIsOpen] = useState(false);
  const [place, setPlace] = useState(AT_FIRST);

  const entries = taskMenuEntries(task, props, { t, language, colors, isDark, unseenActivityCount });
  if (!onAddSubtask && entries.length === 0) return null;

  const show = (next: boolean) => {
    setIsOpen(next);
    onMenu(next);
  };
  const openMenu = () => {
    hapticFeedback.light();
    measureMenuAnchor(menuButton.current, entries.length, insets, (position) => {
      if (position) setPlace(position);
      show(true);
    });
  };
  const chatLabel = t('taskCard.actions.openChat');

  return (
    <View style={styles.buttons}>
      {hasChat && props.onOpenChat && (
        <RowButton
          label={unreadChatCount > 0 ? `${chatLabel}, ${countText(unreadChatCount)}` : chatLabel}
          badge={unreadChatCount}
          onPress={props.onOpenChat}
        >
          <Ionicons name="chatbubble-outline" size={18} color={colors.muted} />
        </RowButton>
      )}
      {onAddSubtask && (
        <RowButton
          ref={addButton}
          label={t('taskCard.accessibility.addSubtask')}
          onPress={() => onAddSubtask(addButton.current)}
        >
          <PageWithPlus size={19} color={colors.muted} />
        </RowButton>
      )}
      {entries.length > 0 && (
        <RowButton
          ref={menuButton}
          label={t(`taskCard.accessibility.${isOpen ? 'closeActions' : 'openActions'}`)}
          isExpanded={isOpen}
          badge={isOpen ? 0 : unseenActivityCount}
          badgeLook="plain"
          onPress={() => (isOpen ? show(false) : openMenu())}
        >
          <Ionicons name={isOpen ? 'close' : 'ellipsis-vertical'} size={16} color={colors.muted} />
        </RowButton>
      )}
      {isOpen && (
        <ResourceHeaderActions
          visible
          {...place}
          showClose={false}
          actionWidth={MENU_WIDTH}
          menuLabel={t('taskCard.actions.menu')}
          onClose={() => show(false)}
          actions={entries.map((entry) => ({
            ...entry,
            onPress: () => {
              hapticFeedback.light();
              show(false);
              afterMenuClose(entry.onPress);
            },
          }))}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ buttons: { flexDirection: 'row', paddingTop: 8 } });
