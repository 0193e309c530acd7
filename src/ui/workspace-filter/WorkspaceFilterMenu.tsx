import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import Animated, { FadeInUp } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { Modal, Outside } from '../modal';
import { FilterRow, type WorkspaceFilterMenuItem } from './FilterRow';

type Props = {
  visible: boolean;
  items: WorkspaceFilterMenuItem[];
  selectedKey?: string | number | null;
  onClose: () => void;
  /** Must also hide the menu. */
  onSelect: (key: string) => void;
  /** "right" is above the bottom bar. "topRight" is below the header, and smaller. */
  placement?: 'right' | 'topRight';
};

/** Floats at the right of a screen, and chooses the workspace whose content the screen shows. */
export function WorkspaceFilterMenu({ visible, onClose, ...menu }: Props) {
  const { t } = useTranslation();
  return (
    <Modal visible={visible} animationType="fade" onRequestClose={onClose}>
      <Outside label={t('remindersPage.closeWorkspaceFilter')} onPress={onClose} />
      <Column {...menu} onClose={onClose} />
    </Modal>
  );
}

function Column({ items, selectedKey, placement, onClose, onSelect }: Omit<Props, 'visible'>) {
  const { top, bottom } = useSafeAreaInsets();
  const window = useWindowDimensions();
  const isCompact = placement === 'topRight';
  const size = {
    width: Math.min(isCompact ? 230 : 290, window.width * 0.92),
    maxHeight: window.height * 0.72,
  };
  const place = isCompact ? { top: top + 58 } : { bottom: Math.max(bottom, 8) + 72 };
  return (
    <Animated.View entering={FadeInUp.duration(180)} style={[styles.column, size, place]}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={{ gap: isCompact ? 6 : 10 }}>
        {/* A press between the rows closes the menu, like one outside. */}
        <Outside onPress={onClose} />
        {items.map((item, index) => (
          <Animated.View key={item.key} entering={FadeInUp.delay(index * 45).duration(170)}>
            <FilterRow
              item={item}
              isSelected={String(item.key) === String(selectedKey)}
              isCompact={isCompact}
              onPress={() => onSelect(item.key)}
            />
          </Animated.View>
        ))}
      </ScrollView>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ column: { position: 'absolute', right: 12 } });
