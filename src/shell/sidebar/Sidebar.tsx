import { type ReactNode, useEffect, useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector, GestureHandlerRootView, usePanGesture } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { refreshInvitationBadge } from '@/data/badges';
import { useTranslation } from '@/i18n';
import { Modal } from '@/ui/modal';
import { componentTokens, spacing, useAppTheme } from '@/ui/theme';
import { OPEN_SWIPE_DISTANCE, panelWidth } from './metrics';
import { SidebarFooter } from './SidebarFooter';
import { SidebarHeader } from './SidebarHeader';
import { SidebarList } from './SidebarList';
import { useSidebarCounts } from './useSidebarCounts';
import { useSidebarNavigation } from './useSidebarNavigation';

type Props = { visible: boolean; onClose: () => void };

/** The navigation drawer. It stays mounted while hidden, so it opens with its last counts. */
export function Sidebar({ visible, onClose }: Props) {
  const counts = useSidebarCounts(visible);
  const navigation = useSidebarNavigation(onClose);
  const [listHeight, setListHeight] = useState(0);
  const [themePickerOpen, setThemePickerOpen] = useState(false);
  if (!visible && themePickerOpen) setThemePickerOpen(false);
  useEffect(() => {
    if (visible) void refreshInvitationBadge();
  }, [visible]);

  return (
    <Modal visible={visible} animationType="fade" onRequestClose={onClose}>
      <Drawer onClose={onClose}>
        <SidebarHeader />
        <SidebarList counts={counts} navigation={navigation} height={listHeight} onHeight={setListHeight} />
        <SidebarFooter
          navigation={navigation}
          themePickerOpen={themePickerOpen}
          setThemePickerOpen={setThemePickerOpen}
        />
      </Drawer>
    </Modal>
  );
}

function Drawer({ onClose, children }: { onClose: () => void; children: ReactNode }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { width, fontScale } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const closingSwipe = usePanGesture({
    activeOffsetX: [-12, 12],
    failOffsetY: [-20, 20],
    runOnJS: true,
    onDeactivate: ({ translationX }) => {
      if (Math.abs(translationX) >= OPEN_SWIPE_DISTANCE) onClose();
    },
  });
  return (
    <GestureHandlerRootView style={styles.fill}>
      <GestureDetector gesture={closingSwipe} touchAction="pan-y">
        <View style={styles.row} collapsable={false}>
          <View
            style={[
              styles.panel,
              {
                width: panelWidth(width, fontScale),
                paddingTop: insets.top + 2,
                paddingBottom: insets.bottom + 6,
                backgroundColor: colors.bg,
                borderRightColor: colors.border,
                shadowColor: colors.primary,
              },
            ]}
          >
            {children}
          </View>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('sidebar.closeMenu')}
            onPress={onClose}
            style={styles.backdrop}
          />
        </View>
      </GestureDetector>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flex: 1, flexDirection: 'row', backgroundColor: 'rgba(8,18,20,0.42)' },
  panel: {
    height: '100%',
    paddingHorizontal: spacing.lg,
    borderTopRightRadius: componentTokens.surfaceRadius,
    borderBottomRightRadius: componentTokens.surfaceRadius,
    borderRightWidth: StyleSheet.hairlineWidth,
    shadowOffset: { width: 5, height: 0 },
    shadowOpacity: componentTokens.surfaceShadowOpacity,
    shadowRadius: componentTokens.surfaceShadowRadius,
    elevation: componentTokens.surfaceElevation,
  },
  backdrop: { flex: 1 },
});
