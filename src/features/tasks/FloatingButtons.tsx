import { useRef } from 'react';
import { type HostInstance, Pressable } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { useCreateChoices, useCreateMenu } from './create/useCreateMenu';
import { Fab } from './editing/Fab';
import { useIsSelecting, useScreen, useTaskScreen } from './TaskScreenContext';
import { useTaskScreenStyles } from './useTaskScreenStyles';

const ABOVE_EDGE = 16;

export function FloatingButtons() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const styles = useTaskScreenStyles();
  const { bottom } = useSafeAreaInsets();
  const { screen } = useTaskScreen();
  const isSearching = useScreen((state) => state.searchOpen);
  const isSelecting = useIsSelecting();
  const choices = useCreateChoices();
  const { create } = useCreateMenu();
  const addButton = useRef<HostInstance>(null);
  if (isSelecting) return null;

  const place = { bottom: bottom + ABOVE_EDGE };
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t(`tasksPage.accessibility.${isSearching ? 'closeSearch' : 'searchTasks'}`)}
        hitSlop={6}
        onPress={() => screen.set({ searchOpen: !isSearching, searchQuery: '' })}
        style={({ pressed }) => [
          styles.searchFab,
          choices.length === 0 && styles.searchFabSolo,
          place,
          pressed && { opacity: 0.85 },
        ]}
      >
        <Ionicons name={isSearching ? 'close' : 'search'} size={17} color={colors.searchFabIcon} />
      </Pressable>
      {choices.length > 0 && (
        <Fab
          ref={addButton}
          label={t('taskLinks.createMenu.title')}
          style={[styles.addFab, place]}
          onPress={() => create(choices, addButton.current)}
        />
      )}
    </>
  );
}
