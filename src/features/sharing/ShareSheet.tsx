import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useKeyboardState } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { useRowsAhead } from '@/ui/hooks/useRowsAhead';
import { Sheet } from '@/ui/sheet';
import { spacing, useAppTheme } from '@/ui/theme';
import { ExportTab } from './export/tab/ExportTab';
import { PeopleTab } from './people/PeopleTab';
import type { ResourceShareModalProps } from './props';
import { ShareProvider, type ShareState } from './ShareContext';
import { ShareSkeleton } from './ShareSkeleton';
import { ShareTabs } from './ShareTabs';
import type { ShareSetup, TabKey } from './setup';
import { TeamShareTab } from './teams/TeamShareTab';
import { TransferTab } from './transfer/TransferTab';
import { useClosing } from './useClosing';
import { useShareState } from './useShareState';

/** How much of the screen stays visible above the sheet. */
const STRIP = 60;

type Props = { setup: ShareSetup; props: ResourceShareModalProps };

/** The open share sheet. Each opening starts with new state. */
export function ShareSheet({ setup, props }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const insets = useSafeAreaInsets();
  const screen = useWindowDimensions().height;
  const isKeyboardShown = useKeyboardState(({ isVisible }) => isVisible);
  const { share, isLoading, onChanged } = useShareState(props, setup);
  const requestClose = useClosing(share, onChanged);
  const [chosenTab, setTab] = useState<TabKey>(setup.firstTab);
  const tabs = shownTabs(share);
  const { drawn, ...scrolling } = useRowsAhead();
  const tab = tabs.includes(chosenTab) ? chosenTab : 'people';
  const isCovered = isLoading && tab !== 'export';
  const closeLabel = t('resourceShare.accessibility.close');

  return (
    <Sheet
      visible
      animation="slide"
      height={(screen - insets.top - STRIP) / screen}
      outsideLabel={closeLabel}
      style={{ backgroundColor: colors.bg, paddingBottom: isKeyboardShown ? 8 : insets.bottom }}
      onClose={requestClose}
    >
      <ShareProvider value={share}>
        <ShareTabs tabs={tabs} shown={tab} closeLabel={closeLabel} onChoose={setTab} onClose={requestClose} />
        <ScrollView
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          {...scrolling}
          style={styles.body}
          contentContainerStyle={styles.content}
        >
          {isCovered && <ShareSkeleton />}
          {/* Hidden while the lists load, not unmounted: the tab keeps its state, such as an open editor. */}
          <View style={[styles.tab, isCovered && styles.covered]}>
            <Tab shown={tab} share={share} drawn={drawn} />
          </View>
        </ScrollView>
      </ShareProvider>
    </Sheet>
  );
}

function shownTabs({ setup, lists: { teams } }: ShareState): TabKey[] {
  const isShown: Record<TabKey, boolean> = {
    people: true,
    teams: Boolean(teams?.canManage || teams?.shares?.length),
    workspace: setup.canTransfer,
    export: setup.canExport,
  };
  return (Object.keys(isShown) as TabKey[]).filter((key) => isShown[key]);
}

type TabProps = { shown: TabKey; share: ShareState; drawn: number };

function Tab({ shown, share: { setup }, drawn }: TabProps) {
  const { type, id, canShare } = setup;
  if (shown === 'teams') return <TeamShareTab />;
  if (shown === 'workspace') return <TransferTab />;
  if (shown === 'export' && type && id)
    return <ExportTab resourceType={type} resourceId={id} canCreateLink={canShare} drawn={drawn} />;
  return <PeopleTab drawn={drawn} />;
}

const styles = StyleSheet.create({
  body: { flex: 1 },
  content: { padding: spacing.lg, paddingTop: spacing.sm },
  tab: { gap: spacing.sm },
  covered: { display: 'none' },
});
