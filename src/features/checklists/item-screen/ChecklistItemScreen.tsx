import { useLocalSearchParams } from 'expo-router';
import { useRef, useState } from 'react';
import {
  ActivityIndicator,
  type HostInstance,
  Pressable,
  RefreshControl,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ChecklistItemAccess } from '@/data/api';
import { statusOf } from '@/data/connection/failure';
import { referenceId } from '@/data/identity';
import type { Id } from '@/data/records';
import { ProjectLockGate } from '@/features/projects';
import { type TextIn, useTranslation } from '@/i18n';
import { PageHeader } from '@/shell/PageHeader';
import { textOf } from '@/shell/route-params';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { userErrorMessage } from '@/ui/feedback';
import { Ionicons } from '@/ui/icons';
import { fonts, HEADER_ICON_SIZE, spacing, useAppTheme } from '@/ui/theme';
import { LoadFailure } from '@/ui/widgets';
import { useChecklistItemMenu } from '../item-menu/useChecklistItemMenu';
import type { ShownItem } from '../rules/item';
import { ItemCard } from './ItemCard';
import { ItemLinks } from './ItemLinks';
import { ItemPath } from './ItemPath';
import { ItemPeople } from './ItemPeople';
import { useItemScreen } from './useItemScreen';

/** "/checklist-item/…": one item by itself, also for those who see nothing else of its checklist. */
export function ChecklistItemScreen() {
  const params = useLocalSearchParams();
  const checklistId = textOf(params.checklistId);
  const itemId = textOf(params.itemId);
  return <Item key={`${checklistId}:${itemId}`} checklistId={checklistId} itemId={itemId} />;
}

const REFUSALS: Record<number, TextIn<'checklistItem.errors'>> = { 403: 'forbidden', 404: 'notFound' };

function Item({ checklistId, itemId }: { checklistId: Id; itemId: Id }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const screen = useItemScreen(checklistId, itemId);
  const { access, error, isLoading } = screen;
  const page = { flex: 1, backgroundColor: colors.bg };
  if (access?.item && !error) {
    const body = <ItemPage checklistId={checklistId} access={access} screen={screen} />;
    const projectId = String(access.project?._id ?? '');
    if (!projectId) return body;
    return (
      <ProjectLockGate projectId={projectId} title={access.project?.name ?? ''}>
        {body}
      </ProjectLockGate>
    );
  }
  const refusal = REFUSALS[statusOf(error)];
  return (
    <View style={page}>
      <PageHeader title={t('checklistItem.title')} backLabel={t('checklistItem.back')} />
      <View style={styles.middle}>
        {error && !isLoading ? (
          <LoadFailure
            icon="lock-closed-outline"
            text={
              refusal
                ? t(`checklistItem.errors.${refusal}`)
                : userErrorMessage(error, t('checklistItem.errors.load'))
            }
            retryLabel={t('checklistItem.retry')}
            onRetry={() => void screen.reload()}
          />
        ) : (
          isLoading && (
            <ActivityIndicator
              size="large"
              color={colors.primary}
              accessibilityLabel={t('common.loadingContent')}
            />
          )
        )}
      </View>
    </View>
  );
}

type PageProps = {
  checklistId: Id;
  access: ChecklistItemAccess;
  screen: ReturnType<typeof useItemScreen>;
};

const SHARING = ['manage', 'share', 'manage_permissions'] as const;

function ItemPage({ checklistId, access, screen }: PageProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const leave = useLeaveScreen();
  const button = useRef<HostInstance>(null);
  const [isPulled, setPulled] = useState(false);
  const { item, checklist, task, review = null, myActions = [], viaChecklist } = access;
  const may = (...rights: readonly (typeof myActions)[number][]) =>
    rights.some((right) => myActions.includes(right));
  const taskDates = task ? { startDate: task.startDate ?? null, dueDate: task.dueDate ?? null } : null;
  const menu = useChecklistItemMenu({
    checklistId,
    workspaceId: referenceId(checklist.workspaceId),
    taskDates,
    review,
    canManage: may('manage'),
    canShare: may(...SHARING),
    canComplete: may('complete'),
    showNavigation: false,
    onItemSaved: (_, saved) => saved && screen.put(saved),
    onArchived: () => {
      screen.put({ isArchived: true });
      leave();
    },
  });
  const shown: ShownItem = { ...item, clientId: String(item._id) };
  const isMenuOpen = menu.menuItemId !== null;

  async function pull() {
    setPulled(true);
    await screen.reload();
    setPulled(false);
  }

  return (
    <View style={{ flex: 1, backgroundColor: colors.bg }}>
      <PageHeader title={t('checklistItem.title')} backLabel={t('checklistItem.back')}>
        {may('manage', 'assign') && (
          <Pressable
            ref={button}
            accessibilityRole="button"
            accessibilityLabel={t('checklistItem.menu')}
            aria-expanded={isMenuOpen}
            onPress={() => (isMenuOpen ? menu.closeMenu() : menu.openMenu(shown, button.current))}
            style={styles.menu}
          >
            <Ionicons
              name={isMenuOpen ? 'close' : 'ellipsis-vertical'}
              size={HEADER_ICON_SIZE}
              color={colors.text}
            />
          </Pressable>
        )}
      </PageHeader>
      <KeyboardAwareScrollView
        bottomOffset={80}
        keyboardShouldPersistTaps="handled"
        refreshControl={
          <RefreshControl refreshing={isPulled} onRefresh={() => void pull()} tintColor={colors.primary} />
        }
        contentContainerStyle={[styles.content, { paddingBottom: Math.max(bottom, spacing.lg) + spacing.lg }]}
      >
        <ItemPath
          places={{ project: access.project?.name, task: task?.title, checklist: checklist.fileName }}
        />
        <ItemCard
          item={item}
          taskDates={taskDates}
          canComplete={may('complete') && !screen.isTicking}
          canEdit={may('edit')}
          onToggle={() => void screen.toggleDone()}
          onEdit={screen.beginEdit}
          onSaveText={screen.saveText}
        />
        <ItemPeople people={item.assignees ?? []} />
        <ItemLinks checklistId={checklistId} access={access} onReview={menu.openReview} />
        {viaChecklist !== true && (
          <Text style={[styles.message, { color: colors.muted }]}>{t('checklistItem.limitedHint')}</Text>
        )}
      </KeyboardAwareScrollView>
      {menu.element}
    </View>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  message: { textAlign: 'center', fontFamily: fonts.regular, fontSize: 13, lineHeight: 19 },
  menu: { width: 42, height: 42, alignItems: 'center', justifyContent: 'center' },
  content: { padding: spacing.lg, gap: spacing.lg },
});
