import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useReminder } from '@/features/reminders';
import { useTranslation } from '@/i18n';
import { createStyles } from '@/shell/card-list';
import { useIsSuperAdmin } from '@/shell/useIsSuperAdmin';
import { type IconName, Ionicons } from '@/ui/icons';
import { Modal, Outside } from '@/ui/modal';
import { useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';
import { useWorkspace } from '@/ui/workspace';
import { useHub, useHubScreen } from './HubContext';
import { isPersonalPage } from './rules/scope';
import type { CreatableType } from './store/hub-screen';

const ICONS: Record<CreatableType | 'reminder', IconName> = {
  project: 'folder-outline',
  checklist: 'checkbox-outline',
  note: 'document-text-outline',
  reminder: 'alarm-outline',
};

/** The menu of what can be created here, above the button that opens it. */
export function CreateMenu() {
  const { t } = useTranslation();
  const { screen } = useHub();
  const isOpen = useHubScreen(screen, (state) => state.isCreateMenuOpen && state.view !== 'assigned');
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const { colors } = useAppTheme();
  const styles = createStyles(colors);
  const places: CreatableType[] = useCanCreateNotes()
    ? ['project', 'checklist', 'note']
    : ['project', 'checklist'];
  const remind = useNewReminder();
  const close = () => screen.set({ isCreateMenuOpen: false });
  return (
    <Modal visible={isOpen} animationType="fade" onRequestClose={close}>
      <View style={styles.createMenuModal}>
        <Outside label={t('workspaceProjects.accessibility.closeCreate')} onPress={close} />
        <Animated.View
          accessibilityRole="menu"
          entering={ZoomIn.duration(150)}
          style={[styles.createMenu, { right: width / 26, bottom: bottom + (width >= 600 ? 106 : 66) }]}
        >
          {([...places, 'reminder'] as const).map((type) => (
            <Pressable
              key={type}
              accessibilityRole="menuitem"
              accessibilityLabel={t(`workspaceProjects.create.${type}`)}
              onPress={() => (type === 'reminder' ? remind() : screen.choosePlaceFor(type))}
              style={({ pressed }) => [
                styles.createMenuItem,
                styles[`${type}MenuItem`],
                pressed && { opacity: 0.75 },
              ]}
            >
              <View style={[styles.createMenuIconBox, styles[`${type}MenuIconBox`]]}>
                <Ionicons name={ICONS[type]} size={20} color={colors.text} />
              </View>
              <FittedText style={styles.createMenuText}>{t(`workspaceProjects.create.${type}`)}</FittedText>
              <Ionicons name="chevron-forward" size={18} color={colors.muted} style={arrow} />
            </Pressable>
          ))}
        </Animated.View>
      </View>
    </Modal>
  );
}

// Negative margins: the arrow icon has wide blank edges, and long labels need the space.
const { arrow } = StyleSheet.create({ arrow: { marginLeft: -5, marginRight: -5 } });

/** Opens the form for a reminder in the workspace of the page, or else in the selected one. */
function useNewReminder(): () => void {
  const { workspaceId, screen } = useHub();
  const { apiFilter, selectedFilter } = useWorkspace();
  const { openReminder } = useReminder();
  const ofFilter =
    selectedFilter.workspaceId || (selectedFilter.type === 'all' ? undefined : selectedFilter.id);
  return () => {
    screen.tidy();
    openReminder({ workspaceId: workspaceId || apiFilter.workspaceId || ofFilter });
  };
}

/** Notes can be created only while the personal workspace is shown or selected, except by super admins. */
function useCanCreateNotes(): boolean {
  const { workspaceId } = useHub();
  const { workspaces, selectedFilter } = useWorkspace();
  const isSuperAdmin = useIsSuperAdmin();
  return isSuperAdmin || isPersonalPage(workspaceId, workspaces) || selectedFilter.type === 'personal';
}
