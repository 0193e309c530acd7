import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { KelpoSearching } from '@/ui/mascot';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { SearchRow } from './SearchRow';
import type { SearchLook } from './search-look';
import { bodyState, resultKey } from './search-rules';
import type { SearchResult } from './types';

type Props<Result> = {
  look: SearchLook;
  query: string;
  results: Result[];
  loading?: boolean;
  error?: string;
  prompt: string;
  onSelect: (result: Result) => void;
};

export function SearchBody<Result extends SearchResult>(props: Props<Result>) {
  const { look, query, results, error = '', prompt, onSelect } = props;
  const { colors } = useAppTheme();
  const text = [styles.text, { color: colors.muted }];
  switch (bodyState(props)) {
    case 'loading':
      return (
        <View style={styles.loading}>
          <ActivityIndicator color={colors.primary} />
          <Text style={text}>Notlar taranıyor...</Text>
        </View>
      );
    case 'rows':
      return (
        <FlatList
          // A new list for each query: a reused one would render all the rows drawn so far at each letter.
          key={query}
          data={results}
          keyExtractor={resultKey}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.list}
          renderItem={({ item }) => (
            <RecordBoundary
              record={item}
              draw={() => <SearchRow result={item} look={look} onPress={() => onSelect(item)} />}
            />
          )}
        />
      );
    case 'prompt':
      return (
        <View style={styles.scene}>
          <KelpoSearching mode="ready" lineColor={colors.primary} />
          <Text style={text}>{prompt}</Text>
        </View>
      );
    case 'no-match':
      return (
        <View style={styles.scene}>
          <KelpoSearching lineColor={colors.primary} />
          <Text style={text}>Eşleşen bir sonuç bulunamadı.</Text>
        </View>
      );
    case 'error':
      return <Text style={[text, styles.error]}>{error}</Text>;
  }
}

const styles = StyleSheet.create({
  list: { paddingTop: spacing.sm, paddingBottom: spacing.lg },
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  loading: { minHeight: 150, alignItems: 'center', justifyContent: 'center', gap: spacing.md },
  scene: { alignItems: 'center', gap: spacing.md, paddingTop: spacing.sm + 36 },
  error: { marginTop: spacing.sm + 50 },
});
