import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { SidewaysScroll } from '@/ui/widgets/SidewaysScroll';
import { useWorkspace } from '@/ui/workspace';
import { Label } from './Label';

type Props = { selected: string; disabled: boolean; onSelect: (workspaceId: string) => void };

/** Which workspace a request is about, if any. */
export function WorkspaceChips({ selected, disabled, onSelect }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { workspaces } = useWorkspace();
  if (workspaces.length === 0) return null;
  const chips = [
    { id: '', name: t('support.noWorkspace') },
    ...workspaces.map(({ _id, id, name }) => ({ id: String(_id ?? id), name })),
  ];
  return (
    <View style={styles.part}>
      <Label text={t('support.workspace')} />
      <SidewaysScroll
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.chips}
      >
        {chips.map(({ id, name }) => {
          const isActive = id === selected;
          return (
            <Pressable
              key={id}
              accessibilityRole="radio"
              aria-checked={isActive}
              disabled={disabled}
              onPress={() => onSelect(id)}
              style={[styles.chip, { borderColor: isActive ? colors.primary : colors.border }]}
            >
              <Text
                style={[
                  styles.text,
                  { color: isActive ? colors.primary : colors.muted },
                  isActive && styles.activeText,
                ]}
              >
                {name}
              </Text>
            </Pressable>
          );
        })}
      </SidewaysScroll>
    </View>
  );
}

const styles = StyleSheet.create({
  part: { gap: 6 },
  chips: { gap: spacing.sm },
  chip: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: spacing.md,
    borderRadius: 18,
    borderWidth: 1,
  },
  text: { fontFamily: fonts.medium, fontSize: 13 },
  activeText: { fontFamily: fonts.bold },
});
