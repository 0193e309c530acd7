import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { PageTitle } from '@/ui/widgets';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { HEADER_HEIGHT } from '../bubble/look';
import type { Breadcrumb } from '../rules/breadcrumb';
import type { ThreadRef } from '../thread/thread-ref';
import { useOpenSource } from './useOpenSource';

const WHITE = '#FFFFFF';
const FAINT = 'rgba(255, 255, 255, 0.72)';

function Frame({ children }: { children: ReactNode }) {
  const { colors, isDark } = useAppTheme();
  const { top } = useSafeAreaInsets();
  return (
    <View
      style={[
        styles.header,
        {
          minHeight: HEADER_HEIGHT + top,
          paddingTop: top,
          backgroundColor: isDark ? colors.card : colors.primary,
        },
      ]}
    >
      <StatusBar style="light" />
      {children}
    </View>
  );
}

const LABELS = ['task', 'note', 'checklist', 'direct'] as const;

type Props = { type: ThreadRef['type']; title: string; breadcrumb: Breadcrumb | null; onSearch?: () => void };

/** What the thread is about; a press leads there. */
export function ChatHeader({ type, title, breadcrumb, onSearch }: Props) {
  const { t } = useTranslation();
  const leave = useLeaveScreen();
  const openSourceProject = useOpenSource();
  const kind = LABELS.find((label) => label === type) ?? 'task';
  return (
    <Frame>
      <HeaderButton
        icon="chevron-back"
        label={t('chatScreen.accessibility.back')}
        size={42}
        color={WHITE}
        onPress={leave}
      />
      <Pressable
        accessibilityRole={breadcrumb ? 'link' : undefined}
        accessibilityLabel={
          breadcrumb ? t('taskLinks.accessibility.openParent', { label: breadcrumb.label }) : undefined
        }
        disabled={!breadcrumb}
        onPress={() => breadcrumb && openSourceProject(breadcrumb)}
        style={styles.titles}
      >
        <PageTitle accessibilityRole="header" style={styles.title}>
          {title || t('chatScreen.titleFallback')}
        </PageTitle>
        <Text numberOfLines={1} style={styles.subtitle}>
          {breadcrumb?.label ?? t(`chatScreen.resourceLabels.${kind}`)}
        </Text>
      </Pressable>
      {onSearch && (
        <HeaderButton
          icon="search"
          label={t('chatScreen.accessibility.search')}
          size={42}
          color={WHITE}
          onPress={onSearch}
        />
      )}
    </Frame>
  );
}

type SearchProps = { query: string; onChange: (query: string) => void; onClose: () => void };

/** In place of the header while the user searches. */
export function SearchHeader({ query, onChange, onClose }: SearchProps) {
  const { t } = useTranslation();
  return (
    <Frame>
      <View style={styles.search}>
        <TextInput
          autoFocus
          autoCorrect={false}
          returnKeyType="search"
          value={query}
          placeholder={t('chatScreen.search.placeholder')}
          placeholderTextColor={FAINT}
          accessibilityLabel={t('chatScreen.search.placeholder')}
          onChangeText={onChange}
          style={styles.field}
        />
        {query !== '' && (
          <HeaderButton
            icon="close-circle"
            label={t('chatScreen.accessibility.clearSearch')}
            iconSize={17}
            color={FAINT}
            onPress={() => onChange('')}
          />
        )}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('chatScreen.accessibility.close')}
        onPress={onClose}
        style={styles.close}
      >
        <Text style={styles.title}>X</Text>
      </Pressable>
    </Frame>
  );
}

const styles = StyleSheet.create({
  header: { zIndex: 3, flexDirection: 'row', alignItems: 'center', gap: 2, paddingHorizontal: spacing.sm },
  titles: { flex: 1, minHeight: 44, justifyContent: 'center' },
  title: { fontFamily: fonts.semibold, fontSize: 17, lineHeight: 22, color: WHITE },
  subtitle: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16, color: FAINT },
  search: {
    flex: 1,
    height: 40,
    marginLeft: 4,
    paddingLeft: 14,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 20,
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
  },
  field: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingVertical: 0,
    fontFamily: fonts.regular,
    fontSize: 15,
    color: WHITE,
  },
  close: { width: 42, height: 42, alignItems: 'center', justifyContent: 'center' },
});
