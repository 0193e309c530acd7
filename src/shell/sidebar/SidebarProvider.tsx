import { usePathname } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import { captureSwipeRowAtGestureStart, closeSwipeRowFromGesture } from '@/ui/open-swipe-row';
import { SidebarContext } from '@/ui/sidebar';
import { SwipesAround } from '@/ui/swipes-around';
import { OPEN_SWIPE_DISTANCE } from './metrics';
import { Sidebar } from './Sidebar';

const hasDrawerOn = (path: string) => path !== '/' && path !== '/register' && !path.startsWith('/chat/');

/** Owns the drawer and the swipe over the screens that opens it. */
export function SidebarProvider({ children }: { children: ReactNode }) {
  const path = usePathname();
  const hasDrawer = hasDrawerOn(path);
  const [visible, setVisible] = useState(false);
  const [sidebarSwipeEnabled, setSidebarSwipeEnabled] = useState(true);
  if (visible && !hasDrawer) setVisible(false);

  const openSidebar = () => {
    if (hasDrawer) setVisible(true);
  };

  const openingSwipe = usePanGesture({
    // Disabled, not removed: without the detector the screens beneath would mount again.
    enabled: hasDrawer && sidebarSwipeEnabled,
    activeOffsetX: 12,
    failOffsetX: -8,
    failOffsetY: [-20, 20],
    runOnJS: true,
    onBegin: captureSwipeRowAtGestureStart,
    onDeactivate: ({ translationX }) => {
      if (!closeSwipeRowFromGesture() && translationX >= OPEN_SWIPE_DISTANCE) openSidebar();
    },
  });

  const [swipes] = useState([openingSwipe]);
  return (
    <SidebarContext value={{ openSidebar, setSidebarSwipeEnabled }}>
      <GestureDetector gesture={openingSwipe} touchAction="pan-y" userSelect="auto">
        <View style={styles.fill} collapsable={false}>
          <SwipesAround value={swipes}>{children}</SwipesAround>
        </View>
      </GestureDetector>
      {hasDrawer && <Sidebar visible={visible} onClose={() => setVisible(false)} />}
    </SidebarContext>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
