import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { RefreshControl, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { WorkspaceCreateTarget } from '@/features/workspaces';
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { StartPagePrompt } from '@/shell/start-page';
import KelpoSheet, { isKelpoTester } from './assistant/KelpoSheet';
import { HomeHeader } from './body/HomeHeader';
import { NeedsAttention } from './body/NeedsAttention';
import { RecentUpdates } from './body/RecentUpdates';
import { Today } from './body/Today';
import { Upcoming } from './body/Upcoming';
import { FirstRunGuide } from './guide/FirstRunGuide';
import { HomeLook, useHomeLook } from './look/HomeLook';
import { MENU_BUTTON_OFFSET, MENU_BUTTON_SIZE } from './menu/arc';
import { RadialMenu } from './menu/RadialMenu';
import { useRadialMenu } from './menu/useRadialMenu';
import { ActionButton } from './parts/ActionButton';
import { Toast } from './parts/Toast';
import { QuickTaskSheet } from './quick-task/QuickTaskSheet';
import { useQuickTasks } from './quick-task/useQuickTasks';
import { type Home, useHome } from './useHome';

/** Cards get their shadows only after the first animations. */
const RAISE_DELAY_MS = 900;
const SCROLLED_FROM = 4;

/** What needs attention, what is on today, what comes next and what has changed, in all workspaces. */
export function HomeScreen() {
  const home = useHome();
  const [isRaised, setIsRaised] = useState(false);
  const { hasLoaded } = home;
  useEffect(() => (hasLoaded ? after(RAISE_DELAY_MS, () => setIsRaised(true)) : undefined), [hasLoaded]);
  return (
    <HomeLook flat={!isRaised}>
      <Page home={home} />
      <StartPagePrompt />
    </HomeLook>
  );
}

function Page({ home }: { home: Home }) {
  const { palette, styles } = useHomeLook();
  const { bottom } = useSafeAreaInsets();
  const [isScrolled, setIsScrolled] = useState(false);
  const [isTalking, setIsTalking] = useState(false);
  const isTester = isKelpoTester(home.content.user);
  const onTalk = isTester ? () => setIsTalking(true) : undefined;
  const isNew = !home.isLoading && !home.hasFailed && home.isEmpty;
  const aboveButton = bottom + MENU_BUTTON_OFFSET + MENU_BUTTON_SIZE;
  return (
    <View style={styles.screen}>
      <HomeHeader home={home} isScrolled={isScrolled} onTalk={isNew ? undefined : onTalk} />
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={[styles.content, { paddingBottom: aboveButton + 24 }]}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => setIsScrolled(nativeEvent.contentOffset.y > SCROLLED_FROM)}
        refreshControl={
          <RefreshControl
            refreshing={home.isRefreshing}
            onRefresh={home.reload}
            tintColor={palette.accent}
            colors={[palette.accent]}
          />
        }
      >
        {home.hasFailed ? (
          <LoadFailure onRetry={home.reload} />
        ) : isNew ? (
          <FirstRunGuide home={home} onTalk={onTalk} />
        ) : (
          <>
            <NeedsAttention home={home} />
            <Today home={home} />
            <Upcoming home={home} />
            <RecentUpdates home={home} />
          </>
        )}
      </ScrollView>
      <Creation home={home} />
      {home.toast && (
        <Toast key={home.toast.key} toast={home.toast} bottom={aboveButton + 12} onDone={home.closeToast} />
      )}
      {isTester && (
        <KelpoSheet
          visible={isTalking}
          name={home.firstName}
          moment={home.moment}
          onClose={() => setIsTalking(false)}
        />
      )}
    </View>
  );
}

function LoadFailure({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  return (
    <View style={styles.error}>
      <Text style={styles.errorText}>{t('home.errors.load')}</Text>
      <ActionButton label={t('home.errors.retry')} onPress={onRetry} />
    </View>
  );
}

/** The menu, and what it opens over the page. */
function Creation({ home }: { home: Home }) {
  const router = useRouter();
  const quickTasks = useQuickTasks(home.showToast, home.reload);
  const [newItem, setNewItem] = useState<'note' | 'checklist' | null>(null);
  const menu = useRadialMenu({
    openPath: home.openPath,
    onNewTask: () => void quickTasks.open(),
    onNewItem: setNewItem,
  });
  return (
    <>
      <RadialMenu menu={menu} />
      <QuickTaskSheet quickTasks={quickTasks} projects={home.content.projects} />
      <WorkspaceCreateTarget
        visible={newItem !== null}
        resourceType={newItem ?? 'note'}
        onClose={() => setNewItem(null)}
        onSelect={({ id }) =>
          router.push({
            pathname: newItem === 'note' ? '/blank-note' : '/checklist',
            params: { workspaceId: id },
          })
        }
      />
    </>
  );
}
