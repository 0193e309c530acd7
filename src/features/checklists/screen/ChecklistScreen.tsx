import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { KeyboardAvoidingView } from 'react-native-keyboard-controller';
import { hadNoConnection, statusOf } from '@/data/connection/failure';
import { referenceId } from '@/data/identity';
import { ChecklistActivityModal } from '@/features/activity';
import { ProjectLockGate } from '@/features/projects';
import { useTranslation } from '@/i18n';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { useSavedAddress, useWrittenRoute, type WrittenRoute } from '@/shell/written-route';
import { useAppAlert } from '@/ui/feedback';
import { useStore } from '@/ui/hooks/useStore';
import { closeOpenSwipeRow } from '@/ui/open-swipe-row';
import { linkLabelOf } from '@/ui/resource-link';
import { useAppTheme } from '@/ui/theme';
import { ChecklistHeader } from '../header/ChecklistHeader';
import { closeTooltip, ListContext } from '../list/ListContext';
import { ListPhoto } from '../list/ListPhoto';
import { useFeedback } from '../list/useFeedback';
import { useListWork } from '../list/useListWork';
import { useModeChange } from '../list/useModeChange';
import { useReminderMarks } from '../list/useReminderMarks';
import { ChecklistSettingsModal } from '../settings/ChecklistSettingsModal';
import type { ChecklistStore } from '../store/checklist-store';
import { checklistStore, showList } from '../store/open-lists';
import { ON_SCREEN } from '../store/views';
import { ChecklistMenu } from './ChecklistMenu';
import { ChecklistShare } from './ChecklistShare';
import { ItemList } from './ItemList';
import { defaultTitle } from './title';
import { UnknownChecklist } from './UnknownChecklist';
import { useKeyboardHeight } from './useKeyboardHeight';
import { useProjectReview, useTaskDates, useWorkspacePeople } from './useSurroundings';
import { useTitleEditing } from './useTitleEditing';

/** "/checklist": one checklist, or a new one. */
export function ChecklistScreen() {
  const route = useWrittenRoute();
  return <Checklist key={`${route.id}:${route.isTrash}`} route={route} />;
}

function Checklist({ route }: { route: WrittenRoute }) {
  const { t } = useTranslation();
  const feedback = useFeedback();
  const [store] = useState(() => {
    const { id, isTrash, workspaceId, projectId, taskId } = route;
    const name = defaultTitle(route, t('checklistDetail.newChecklist'));
    return checklistStore({ id, isTrash, name, origin: { workspaceId, projectId, taskId } }, feedback);
  });
  const opening = useOpening(store, route);
  const id = useStore(store, (list) => list.id);
  useSavedAddress(route, id);
  const projectId = useStore(store, ({ record }) => referenceId(record?.projectId)) || route.projectId;
  // The list may be behind a project's PIN: show nothing, and mark nothing as seen, before that is known.
  const isUnknown = useStore(store, ({ record, phase }) => !record && phase !== 'ready');
  const isLoading = useStore(store, ({ phase }) => phase === 'loading');
  if (isUnknown) return <UnknownChecklist isLoading={isLoading} {...opening} />;
  const page = <Page store={store} route={route} projectId={projectId} />;
  if (!projectId) return page;
  return (
    <ProjectLockGate projectId={projectId} title={route.projectName}>
      {page}
    </ProjectLockGate>
  );
}

/** Shows the stored copy while the checklist is loaded. */
function useOpening(store: ChecklistStore, { id, isTrash }: WrittenRoute) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const leave = useLeaveScreen();
  const [refusal, setRefusal] = useState<unknown>(null);

  async function load() {
    try {
      await store.load();
    } catch (error) {
      const status = statusOf(error);
      if (status === 404 && !isTrash) return leave();
      setRefusal(status === 403 ? error : null);
      const isQuiet = status === 403 || status === 409 || hadNoConnection(error);
      if (!isQuiet) alert(t('checklistDetail.errors.loadFailed'), error);
    }
  }
  const begin = useEffectEvent(() => {
    void store.showStored();
    if (id) void load();
  });
  useEffect(() => {
    const close = showList(store, ON_SCREEN);
    begin();
    return close;
  }, [store]);
  return { refusal, onRetry: () => void load() };
}

type PageProps = { store: ChecklistStore; route: WrittenRoute; projectId: string };

function Page({ store, route, projectId }: PageProps) {
  const { colors } = useAppTheme();
  const router = useRouter();
  const isNew = route.id === null;
  const record = useStore(store, (list) => list.record);
  const checklistId = useStore(store, (list) => list.id);
  const mode = useStore(store, (list) => list.mode);
  const isTrash = route.isTrash || !!record?.isDeleted;
  const taskId = referenceId(record?.taskId) || route.taskId;
  const workspaceId = referenceId(record?.workspaceId) || route.workspaceId;
  const work = useListWork({
    store,
    isNew,
    isReadOnly: isTrash,
    taskDates: useTaskDates(taskId),
    review: useProjectReview(projectId),
  });
  const { rights, ui, menu } = work;
  const title = useTitleEditing(store, rights.edit);
  const [sheet, setSheet] = useState<'menu' | 'settings' | 'share' | 'activity' | null>(null);
  const close = () => setSheet(null);
  const marks = useReminderMarks(checklistId, workspaceId);
  const reminderId = marks.own?.reminderId;
  const keyboardHeight = useKeyboardHeight();
  const workspacePeople = useWorkspacePeople(workspaceId, isNew);
  const changeMode = useModeChange({
    present: mode,
    isAllowed: rights.changeMode && checklistId !== null,
    change: store.changeMode,
    onFailure: (error) => {
      if (statusOf(error) === 409) void store.load().catch(() => undefined);
    },
  });
  useEffect(() => {
    ui.set({ reminderItemIds: new Set(marks.itemIds) });
  }, [ui, marks]);

  return (
    <ListContext value={work}>
      <View
        style={{ flex: 1, backgroundColor: colors.bg }}
        onTouchStart={() => {
          closeOpenSwipeRow();
          closeTooltip(ui);
        }}
      >
        <ChecklistHeader
          {...title.editing}
          titleEditing={title.editing.titleEditing && sheet !== 'settings'}
          checklistId={checklistId}
          canEdit={rights.edit}
          actionsOpen={sheet === 'menu'}
          onToggleActions={() => setSheet(sheet === 'menu' ? null : 'menu')}
          hasReminder={!!reminderId}
          reminderOverdue={marks.own?.isOverdue}
          onReminderPress={
            reminderId
              ? () => router.push({ pathname: '/reminders/[id]', params: { id: reminderId } })
              : undefined
          }
          link={linkLabelOf(record, route.params)}
          showChat={!projectId && !taskId}
        />
        <KeyboardAvoidingView behavior="padding" style={{ flex: 1 }}>
          <ItemList keyboardHeight={keyboardHeight} isCovered={sheet !== null} />
        </KeyboardAvoidingView>
      </View>
      {menu.element}
      <ChecklistMenu
        visible={sheet === 'menu'}
        hasReminder={!!reminderId}
        onOpen={(next) => {
          title.cancel();
          setSheet(next);
        }}
        onClose={close}
      />
      <ChecklistSettingsModal
        {...title.editing}
        visible={sheet === 'settings'}
        canEdit={rights.edit}
        completionMode={mode}
        canChangeCompletionMode={rights.changeMode}
        onCancelTitleEdit={title.cancel}
        onChangeCompletionMode={changeMode}
        onClose={() => {
          if (title.editing.titleSaving) return;
          title.cancel();
          close();
        }}
      />
      <ChecklistShare visible={sheet === 'share'} workspacePeople={workspacePeople} onClose={close} />
      <ChecklistActivityModal visible={sheet === 'activity'} checklistId={checklistId} onClose={close} />
      <ListPhoto />
    </ListContext>
  );
}
