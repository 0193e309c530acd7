import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { Ionicons } from '../icons';
import { Modal, Outside } from '../modal';
import { HEADER_ICON_SIZE, useAppTheme } from '../theme';
import { ActionButton, type HeaderAction } from './ActionButton';
import { BUTTON_GAP, columnRight, columnTop } from './placement';

type Props = {
  visible: boolean;
  /** The preferred position; the column stays inside the system bars. */
  top: number;
  right?: number;
  showClose?: boolean;
  actions: readonly HeaderAction[];
  /** The caller sets `visible` to false, here and in each action's `onPress`. */
  onClose: () => void;
  menuLabel?: string;
  actionWidth?: number;
};

/** The column of actions that opens beside the button that was pressed. */
export function ResourceHeaderActions({ visible, ...column }: Props) {
  return (
    <Modal visible={visible} animationType="none" onRequestClose={column.onClose}>
      <Column {...column} />
    </Modal>
  );
}

const CLOSE_SIZE = 42;
const ENTRANCE = { distance: 80, duration: 200 };

function Column({
  top,
  right = 14,
  showClose = true,
  actions,
  onClose,
  menuLabel,
  actionWidth = 146,
}: Omit<Props, 'visible'>) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const insets = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  const [layerHeight, setLayerHeight] = useState(0);
  const [height, setHeight] = useState(0);
  const isMeasured = layerHeight > 0 && height > 0;

  const entrance = useSharedValue(0);
  useEffect(() => {
    if (isMeasured) entrance.set(withTiming(1, { duration: ENTRANCE.duration }));
  }, [entrance, isMeasured]);
  const entering = useAnimatedStyle(() => ({
    opacity: entrance.get(),
    transform: [{ translateX: (1 - entrance.get()) * ENTRANCE.distance }],
  }));

  const menu = menuLabel ?? t('resourceActions.defaultLabel');
  const closeLabel = t('resourceActions.closeMenu', { menu });
  return (
    <View style={styles.layer} onLayout={({ nativeEvent }) => setLayerHeight(nativeEvent.layout.height)}>
      <Outside label={closeLabel} onPress={onClose} />
      {showClose && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={closeLabel}
          onPress={onClose}
          style={[styles.close, { top: Math.max(0, top - 34), right: Math.max(0, right - 6) }]}
        >
          <Ionicons name="close" size={HEADER_ICON_SIZE} color={colors.text} />
        </Pressable>
      )}
      <Animated.View
        accessibilityRole="menu"
        accessibilityLabel={menu}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[
          styles.column,
          {
            right: columnRight(right, actionWidth, width),
            top: isMeasured ? columnTop(top, height, layerHeight, insets) : top,
          },
          entering,
        ]}
      >
        {actions
          .filter(({ visible }) => visible !== false)
          .map((action) => (
            <ActionButton key={action.key} action={action} width={actionWidth} />
          ))}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1 },
  close: {
    position: 'absolute',
    zIndex: 2,
    width: CLOSE_SIZE,
    height: CLOSE_SIZE,
    borderRadius: CLOSE_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  column: { position: 'absolute', zIndex: 1, alignItems: 'flex-end', gap: BUTTON_GAP },
});
