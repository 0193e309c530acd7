import { useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  type HostInstance,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { type AnchorRect, measureAnchor } from '../anchor';
import { Modal, Outside } from '../modal';
import { closeActionOf, type MenuActions, visibleActions } from './actions';
import { openActionMenu } from './active-menu';
import { MenuBody } from './MenuBody';
import { type Direction, placeActionMenu } from './placement';

type Props = {
  actions: MenuActions;
  direction?: Direction;
  /** The menu button. Without it, the menu opens at the lower right corner of what it is rendered in. */
  anchorRect?: AnchorRect | null;
  style?: StyleProp<ViewStyle>;
};

/** The menu beside a menu button, open while rendered. To close, it runs the action with the key "close". */
export function ActionMenu({ actions, direction = 'up', anchorRect = null, style }: Props) {
  const { t } = useTranslation();
  const box = useRef<HostInstance>(null);
  const [boxRect, setBoxRect] = useState<AnchorRect | null>(null);
  const [body, setBody] = useState({ width: 0, height: 0 });
  const [layerHeight, setLayerHeight] = useState(0);
  const { width: windowWidth } = useWindowDimensions();
  const insets = useSafeAreaInsets();

  const anchored = !!anchorRect;
  const closeAction = closeActionOf(actions);
  const close = () => closeAction?.onPress?.();
  const closeLatest = useEffectEvent(close);

  useEffect(() => openActionMenu(() => closeLatest()), []);

  useEffect(() => {
    if (anchored) return;
    const frame = requestAnimationFrame(() => void measureAnchor(box.current).then(setBoxRect));
    return () => cancelAnimationFrame(frame);
  }, [anchored]);

  const reference = anchorRect ?? boxRect;
  const measured = reference && body.width > 0 && body.height > 0 && layerHeight > 0;
  const position = measured
    ? placeActionMenu({ reference, anchored, direction, windowWidth, layerHeight, body, insets })
    : { top: 0, right: 0, opacity: 0 };

  return (
    <>
      {!anchored && <View ref={box} collapsable={false} style={styles.box} />}
      <Modal animationType="none" onRequestClose={close}>
        <View
          style={styles.layer}
          onLayout={({ nativeEvent }) => setLayerHeight(nativeEvent.layout.height)}
          // Keep the touch from the root view: its `closeMenuOnTouch` would close the menu before the press.
          onTouchEnd={(event) => event.stopPropagation()}
        >
          <Outside label={t('sidebar.closeMenu')} onPress={close} />
          <MenuBody
            actions={visibleActions(actions, anchored)}
            closeAction={closeAction}
            onMeasure={setBody}
            position={position}
            style={style}
          />
        </View>
      </Modal>
    </>
  );
}

const styles = StyleSheet.create({
  // As large as a card's menu button, and in its place.
  box: { position: 'absolute', right: 2, bottom: 3, width: 34, height: 34, pointerEvents: 'none' },
  layer: { flex: 1 },
});
