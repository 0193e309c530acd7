/*
 * Shows a search field and its results in a sheet at the bottom of a modal, above which a press
 * closes it. The caller owns the query and the results and hears of changes through callbacks. The
 * outer view is measured after layout, and `sheetGeometry` turns its height and top, the safe area
 * and the keyboard's top into the sheet's height and the padding below it.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useRef, useState } from 'react';
import { type HostInstance, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { measureAnchor } from '@/ui/anchor';
import { Modal } from '@/ui/modal';
import { spacing, useAppTheme } from '@/ui/theme';
import { Appearing } from '@/ui/widgets';
import { SearchBody } from './SearchBody';
import { SearchField } from './SearchField';
import { searchLook } from './search-look';
import { sheetGeometry } from './search-rules';
import type { SearchResult } from './types';
import { useFieldFocus } from './useFieldFocus';
import { useKeyboardTop } from './useKeyboardTop';

/**
 * Props that the component doesn't pick out by name, such as `results` and `onSelect`, reach
 * `SearchBody` through `...body`.
 */
type Props<Result extends SearchResult> = {
  visible: boolean;
  query: string;
  results: Result[];
  loading?: boolean;
  error?: string;
  onChangeQuery: (query: string) => void;
  onClose: () => void;
  onSelect: (result: Result) => void;
  placeholder?: string;
  prompt?: string;
};

/** The search sheet of the list screens. The screen searches; the sheet shows the field and the results. */
export function ProjectSearch<Result extends SearchResult>({
  visible,
  query,
  onChangeQuery,
  onClose,
  placeholder = 'Notlarımda ara...',
  prompt = 'Not, görev veya alt görev içinde arayın.',
  ...body
}: Props<Result>) {
  const { colors, isDark } = useAppTheme();
  const look = searchLook(colors, isDark);
  const { top: topInset } = useSafeAreaInsets();
  const { field, onShow } = useFieldFocus(visible);
  const keyboardTop = useKeyboardTop(visible);
  const areaRef = useRef<HostInstance>(null);
  const [area, setArea] = useState({ height: 0, top: 0 });
  // Forgets the measurements while closed, so that the next opening doesn't start from old ones.
  // The check of the height ends the repeated rendering: after the reset it is 0.
  if (!visible && area.height > 0) setArea({ height: 0, top: 0 });

  const { below, sheet } = sheetGeometry({ ...area, topInset, keyboardTop });
  return (
    <Modal visible={visible} animationType="fade" onShow={onShow} onRequestClose={onClose}>
      <View
        ref={areaRef}
        collapsable={false}
        style={[styles.area, { backgroundColor: look.backdrop, paddingBottom: below }]}
        onLayout={({ nativeEvent }) => {
          const { height } = nativeEvent.layout;
          // The layout event gives a position relative to the parent only, so the top is measured
          // separately. Both values are set together, and a missing rectangle counts as top 0.
          void measureAnchor(areaRef.current).then((rect) => setArea({ height, top: rect?.y ?? 0 }));
        }}
      >
        <Pressable aria-hidden onPress={onClose} style={styles.above} />
        <Appearing rises duration={150} style={{ height: sheet }}>
          <LinearGradient
            colors={look.sheet}
            style={[
              styles.sheet,
              { borderColor: look.outline, paddingBottom: keyboardTop === null ? 0 : 10 },
            ]}
          >
            <SearchField
              ref={field}
              look={look}
              query={query}
              placeholder={placeholder}
              onChangeQuery={onChangeQuery}
              onClose={onClose}
            />
            <SearchBody {...body} look={look} query={query} prompt={prompt} />
          </LinearGradient>
        </Appearing>
      </View>
    </Modal>
  );
}

/**
 * `above` takes the room that the sheet's fixed height leaves, which pushes the sheet to the
 * bottom. `overflow` clips the content at the rounded corners.
 */
const styles = StyleSheet.create({
  area: { flex: 1 },
  above: { flex: 1 },
  sheet: {
    flex: 1,
    paddingTop: spacing.md,
    paddingHorizontal: spacing.md,
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    borderWidth: 1,
    overflow: 'hidden',
  },
});
