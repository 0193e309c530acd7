import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts } from '@/ui/theme';
import type { ConsentPalette } from './ConsentCheckboxes';
import type { DocumentKey } from './ticks';

type Props = {
  document: DocumentKey;
  isLoading: boolean;
  isTicked: boolean;
  palette: ConsentPalette;
  onPress: () => void;
  /** A press on the document's name. */
  onRead: () => void;
};

export function ConsentRow({ document, isLoading, isTicked, palette, onPress, onRead }: Props) {
  const { t } = useTranslation();
  const runs = (['before', 'doc', 'after'] as const).map((run) => t(`legal.consent.${document}.${run}`));
  const box = isTicked
    ? { backgroundColor: palette.primary, borderColor: palette.primary }
    : { borderColor: palette.border };
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={runs.join('')}
      aria-checked={isTicked}
      disabled={isLoading}
      onPress={onPress}
      style={styles.row}
    >
      <View style={[styles.box, box]}>
        {isLoading && <ActivityIndicator size={12} color={palette.muted} />}
        {isTicked && <Ionicons name="checkmark" size={16} color="#FFFFFF" />}
      </View>
      <Text style={[styles.label, { color: palette.text }]}>
        {runs[0]}
        <Text onPress={isLoading ? undefined : onRead} style={[styles.document, { color: palette.primary }]}>
          {runs[1]}
        </Text>
        {runs[2]}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 10, minHeight: 32 },
  box: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    borderWidth: 2,
  },
  label: { flex: 1, fontFamily: fonts.regular, fontSize: 13, lineHeight: 20 },
  document: { fontFamily: fonts.bold, textDecorationLine: 'underline' },
});
