import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import Animated, { FadeInUp } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Modal, Outside } from '@/ui/modal';
import { fonts, useAppTheme } from '@/ui/theme';
import type { CreateTarget } from './choices';
import { cardStyle, TargetCard } from './TargetCard';
import { useCreateTargets } from './useCreateTargets';

type Props = {
  visible: boolean;
  /** The kind of the new item: "project", "note" or "checklist". */
  resourceType: string;
  onClose: () => void;
  /** Called after `onClose`, also when the choice is clear and the user isn't asked. */
  onSelect: (workspace: CreateTarget) => void;
};

const EMPTY = 'Bu içerik için oluşturma yetkiniz bulunan bir çalışma alanı yok.';

/** Asks, above the create button, in which workspace a new item belongs. */
export default function WorkspaceCreateTarget({ visible, resourceType, onClose, onSelect }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const select = (target: CreateTarget) => {
    onClose();
    onSelect(target);
  };
  const { targets, loading, error } = useCreateTargets(visible, resourceType, select);
  const notice = error || (targets.length === 0 ? EMPTY : '');
  return (
    <Modal visible={visible} animationType="fade" onRequestClose={onClose}>
      <View style={[styles.layer, { paddingTop: top + 12, paddingBottom: 72 + Math.max(bottom, 8) }]}>
        <Outside label="Çalışma alanı seçimini kapat" onPress={onClose} />
        <Animated.View entering={FadeInUp.duration(180)} style={styles.column}>
          <ScrollView
            style={styles.list}
            contentContainerStyle={styles.cards}
            showsVerticalScrollIndicator={false}
          >
            {/* A press between or beside the cards closes the menu too. */}
            <Outside onPress={onClose} />
            {(loading || notice !== '') && <StatusCard notice={loading ? '' : notice} />}
            {targets.map((target, index) => (
              <TargetCard key={target.id} target={target} index={index} onPress={() => select(target)} />
            ))}
          </ScrollView>
        </Animated.View>
      </View>
    </Modal>
  );
}

function StatusCard({ notice }: { notice: string }) {
  const { colors } = useAppTheme();
  return (
    <View style={[cardStyle, { borderColor: colors.border, backgroundColor: colors.surface }]}>
      {notice ? (
        <Text style={[styles.notice, { color: colors.muted }]}>{notice}</Text>
      ) : (
        <ActivityIndicator color={colors.primary} style={styles.spinner} />
      )}
    </View>
  );
}

const SHADOW = 16;

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'flex-end', justifyContent: 'flex-end', paddingRight: 12 },
  column: { width: 230, flexShrink: 1 },
  // Wider than the cards, or it would cut off their shadows.
  list: { margin: -SHADOW },
  cards: { gap: 8, padding: SHADOW },
  notice: { flex: 1, fontFamily: fonts.medium, fontSize: 13, lineHeight: 18 },
  spinner: { flex: 1 },
});
