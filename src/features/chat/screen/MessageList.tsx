import type { ComponentProps, ReactNode, Ref } from 'react';
import { FlatList, type FlatListProps, StyleSheet, Text, View } from 'react-native';
import { localeTag, useTranslation } from '@/i18n';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { useToday } from '@/ui/hooks/useToday';
import { fonts, useAppTheme } from '@/ui/theme';
import type { Row } from '../rules/rows';
import { dayLabel } from '../rules/times';
import { useChat, useChatUi } from './ChatContext';
import { MessageItem } from './MessageItem';

type Props = {
  list: Ref<FlatList<Row>>;
  /** Newest first: the list is inverted, so it starts at the bottom. */
  rows: Row[];
  /** Kept free for the composer. */
  bottomSpace: number;
  /** Above the oldest message. */
  top: ReactNode;
  /** Draws far more than is near the screen, to reach a message further up. */
  isSeeking: boolean;
  /** The list was asked for a row that it hasn't drawn. */
  onUndrawn: FlatListProps<Row>['onScrollToIndexFailed'];
};

// This close to the newest message, the list still follows new ones: even a resting finger moves it a little.
const AT_END = 24;

/** The messages. Only those near the screen are drawn. */
export function MessageList({ list, rows, bottomSpace, top, isSeeking, onUndrawn }: Props) {
  const { ui } = useChat();
  const keepsPosition = useChatUi((state) => state.keepsPosition);
  return (
    <FlatList
      ref={list}
      inverted
      data={rows}
      keyExtractor={({ id }) => id}
      renderItem={renderRow}
      CellRendererComponent={Cell}
      ListHeaderComponent={<View style={{ height: bottomSpace }} />}
      ListFooterComponent={<View style={styles.top}>{top}</View>}
      contentContainerStyle={styles.messages}
      keyboardShouldPersistTaps="handled"
      initialNumToRender={16}
      maxToRenderPerBatch={isSeeking ? 150 : 16}
      windowSize={isSeeking ? 61 : 9}
      maintainVisibleContentPosition={keepsPosition ? { minIndexForVisible: 0 } : undefined}
      // Any slower, a phone may keep the last step to itself, and the list no longer follows new messages.
      scrollEventThrottle={16}
      onScrollToIndexFailed={onUndrawn}
      onScroll={({ nativeEvent }) => ui.set({ keepsPosition: nativeEvent.contentOffset.y > AT_END })}
      onScrollBeginDrag={() =>
        ui.set(({ menu }) => ({ menu: menu && menu.kind !== 'actions' ? null : menu }))
      }
    />
  );
}

const renderRow = ({ item }: { item: Row }) =>
  'day' in item ? (
    <DaySeparator day={item.day} />
  ) : (
    <RecordBoundary
      record={item.message}
      draw={() => <MessageItem message={item.message} showName={item.showName} />}
    />
  );

type CellProps = ComponentProps<NonNullable<FlatListProps<Row>['CellRendererComponent']>>;

/** A message whose menu is open lies over its neighbours. */
function Cell({ item, style, ...cell }: CellProps) {
  const isRaised = useChatUi(({ menu }) => menu?.id === item.id);
  const row = useChatUi(({ sought }) => (sought && sought.id === item.id ? sought.row : undefined));
  return <View {...cell} ref={row} style={[style, isRaised && styles.raised]} />;
}

function DaySeparator({ day }: { day: string }) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const today = useToday().getTime();
  const words = { today: t('chatScreen.dates.today'), yesterday: t('chatScreen.dates.yesterday') };
  const label = dayLabel(day, today, localeTag(i18n.language), words);
  return (
    <View style={styles.separator}>
      <Text style={[styles.day, { color: colors.muted, backgroundColor: colors.surfaceSoft }]}>{label}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  // The inverted list is upside down: `flex-end` puts a short conversation at the top of the screen.
  messages: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 6 },
  top: { paddingTop: 12 },
  raised: { zIndex: 1 },
  separator: { marginTop: 14, marginBottom: 4, alignItems: 'center' },
  day: {
    paddingHorizontal: 11,
    paddingVertical: 3,
    borderRadius: 11,
    overflow: 'hidden',
    fontFamily: fonts.medium,
    fontSize: 11.5,
    lineHeight: 16,
  },
});
