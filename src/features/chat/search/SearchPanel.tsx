import { FlatList, Pressable, StyleSheet, Text, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Comment } from '@/data/api';
import type { Id } from '@/data/records';
import { localeTag, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { EmptyState } from '@/ui/widgets';
import { fold } from '../rules/fold';
import { senderName } from '../rules/people';
import { foundTimeText } from '../rules/times';
import { useChat } from '../screen/ChatContext';
import { Highlight } from './Highlight';

type Props = { messages: readonly Comment[]; query: string; onChoose: (id: Id) => void };

/** The results of a search in the thread, shown over the list. */
export function SearchPanel({ messages, query, onChoose }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const { people } = useChat();
  const wanted = fold(query.trim());
  const isFound = (message: Comment) =>
    fold(message.text ?? '').includes(wanted) || fold(senderName(message, people)).includes(wanted);
  const found = wanted ? messages.filter(isFound).reverse() : [];
  return (
    <Animated.View
      entering={FadeIn.duration(200)}
      exiting={FadeOut.duration(200)}
      style={[StyleSheet.absoluteFill, { backgroundColor: colors.bg }]}
    >
      {wanted ? (
        <FlatList
          data={found}
          keyExtractor={({ _id }) => _id}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.list, { paddingBottom: bottom + spacing.md }]}
          ListHeaderComponent={
            <Text style={[styles.count, { color: colors.muted }]}>
              {found.length > 0
                ? t('chatScreen.search.resultCount', { count: found.length })
                : t('chatScreen.search.noResults')}
            </Text>
          }
          renderItem={({ item }) => (
            <Result message={item} query={query} onPress={() => onChoose(item._id)} />
          )}
        />
      ) : (
        <EmptyState icon="search-outline" text={t('chatScreen.search.prompt')} />
      )}
    </Animated.View>
  );
}

type ResultProps = { message: Comment; query: string; onPress: () => void };

function Result({ message, query, onPress }: ResultProps) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const { people } = useChat();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.result,
        {
          backgroundColor: pressed ? colors.surfaceSoft : colors.card,
          borderLeftColor: colors.primaryMedium,
        },
      ]}
    >
      <View style={styles.line}>
        <Highlight
          text={senderName(message, people)}
          query={query}
          numberOfLines={1}
          style={[styles.name, { color: colors.text }]}
        />
        <Text style={[styles.time, { color: colors.muted }]}>
          {foundTimeText(message.createdAt, localeTag(i18n.language))}
        </Text>
      </View>
      {!!message.text && (
        <Highlight
          text={message.text}
          query={query}
          numberOfLines={3}
          style={[styles.text, { color: colors.text }]}
        />
      )}
      {!!message.imageUrl && (
        <View style={[styles.line, styles.image]}>
          <Ionicons name="image-outline" size={14} color={colors.muted} />
          <Text style={[styles.time, { color: colors.muted }]}>{t('chatScreen.search.hasImage')}</Text>
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  list: { padding: spacing.md, gap: spacing.sm },
  count: { paddingHorizontal: 4, paddingBottom: 4, fontFamily: fonts.medium, fontSize: 12.5, lineHeight: 17 },
  result: { padding: spacing.md, gap: 4, borderLeftWidth: 3, borderRadius: radius.md },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  image: { justifyContent: 'flex-start', gap: 5 },
  name: { flex: 1, fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18 },
  time: { fontFamily: fonts.regular, fontSize: 11.5, lineHeight: 16 },
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
});
