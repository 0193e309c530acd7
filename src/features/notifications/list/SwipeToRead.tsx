import { type ReactNode, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import ReanimatedSwipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius } from '@/ui/theme';

type Props = { enabled: boolean; color: string; onRead: () => void; children: ReactNode };

const WIDTH = 96;
/** More than any drag reaches: swipes to the right open the sidebar instead. */
const NEVER = 10_000;

/** A swipe to the left marks the card as read. The card then slides back by itself. */
export function SwipeToRead({ enabled, color, onRead, children }: Props) {
  const { t } = useTranslation();
  const row = useRef<SwipeableMethods>(null);
  return (
    <ReanimatedSwipeable
      ref={row}
      enabled={enabled}
      friction={2}
      rightThreshold={56}
      overshootRight={false}
      dragOffsetFromLeft={NEVER}
      renderRightActions={() => (
        <View style={[styles.action, { backgroundColor: color }]}>
          <Ionicons name="checkmark-done" size={20} color="#FFFFFF" />
          <Text style={styles.label}>{t('notificationsPage.markRead')}</Text>
        </View>
      )}
      onSwipeableOpen={() => {
        row.current?.close();
        onRead();
      }}
    >
      {children}
    </ReanimatedSwipeable>
  );
}

const styles = StyleSheet.create({
  action: { width: WIDTH, alignItems: 'center', justifyContent: 'center', gap: 4, borderRadius: radius.lg },
  label: { fontFamily: fonts.semibold, fontSize: 12, color: '#FFFFFF' },
});
