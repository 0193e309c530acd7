import { useState } from 'react';
import { FlatList, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Person } from '@/data/records';
import { lowerIn, normalizeLanguage, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { Sheet, SheetHeader } from '@/ui/sheet';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { EmptyState, UserAvatar } from '@/ui/widgets';
import { visiblePeople } from '../rules/conversations';
import { SearchField } from './SearchField';

type Props = {
  visible: boolean;
  people: readonly Person[];
  ownEmail: string;
  /** The address of the person whose conversation is being opened. */
  opening: string | null;
  onChoose: (person: Person) => Promise<boolean>;
  onClose: () => void;
};

/** Chooses somebody to write to. */
export function PeoplePicker({ visible, people, ownEmail, opening, onChoose, onClose }: Props) {
  const { t, i18n } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const [query, setQuery] = useState('');
  const lower = (text: string) => lowerIn(normalizeLanguage(i18n.language), text);
  const choose = async (person: Person) => {
    if (await onChoose(person)) setQuery('');
  };
  return (
    <Sheet visible={visible} animation="slide" height={0.76} onClose={onClose}>
      <SheetHeader
        title={t('messagesPage.newMessage')}
        closeLabel={t('messagesPage.accessibility.closePeoplePicker')}
      />
      <SearchField
        value={query}
        label={t('messagesPage.peopleSearchPlaceholder')}
        autoCapitalize="none"
        onChange={setQuery}
      />
      <FlatList
        data={visiblePeople(people, { ownEmail, query, lower })}
        keyExtractor={({ _id, email }) => _id || email || ''}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingBottom: bottom + spacing.lg }}
        ListEmptyComponent={<EmptyState text={t('messagesPage.userNotFound')} />}
        renderItem={({ item }) => (
          <PersonRow
            person={item}
            isOpening={opening !== null && opening === item.email}
            disabled={opening !== null}
            onPress={() => void choose(item)}
          />
        )}
      />
    </Sheet>
  );
}

type RowProps = { person: Person; isOpening: boolean; disabled: boolean; onPress: () => void };

function PersonRow({ person, isOpening, disabled, onPress }: RowProps) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      aria-busy={isOpening}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && { backgroundColor: colors.surfaceSoft }]}
    >
      <UserAvatar user={person} size={42} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
          {person.fullName || person.email}
        </Text>
        <Text numberOfLines={1} style={[styles.email, { color: colors.muted }]}>
          {person.email}
        </Text>
      </View>
      <Ionicons
        name={isOpening ? 'ellipsis-horizontal' : 'chatbubble-outline'}
        size={19}
        color={colors.muted}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 60,
    paddingHorizontal: 20,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
  },
  texts: { flex: 1, minWidth: 0 },
  name: { fontFamily: fonts.semibold, fontSize: 14.5, lineHeight: 20 },
  email: { fontFamily: fonts.regular, fontSize: 12.5, lineHeight: 17 },
});
