import { api } from '@/data/api';
import { resetAppDataCache, upsertCachedEntity } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import { dropBackup, newKey } from '@/data/offline';
import type { Checklist, Task } from '@/data/records';
import { cacheChecklist } from '@/data/resource-caches';
import { withEntry, withoutEntry } from '@/data/state';
import { hasWords, ownIdKnown } from '@/features/checklists';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import { useAppAlert, useAppLoader, useFailureAlert } from '@/ui/feedback';
import {
  type LinkedOwner,
  type LinkedResourceEntry,
  type LinkedResourceItem,
  type LinkedType,
  linkedKey,
} from '../rules/linked-entries';
import { patchLinked, setLinkedEntries } from '../store/changes';
import { linkedSlotOccupied } from '../store/linked';
import { presentId } from '../store/present-id';
import type { NoteDraft } from '../store/screen-state';
import { useTaskScreen } from '../TaskScreenContext';
import { findExisting, isTaken } from './existing';
import { recordOf, withoutLeadingDash } from './new-record';
import { useNoteSaving } from './useNoteSaving';

/** Makes notes and checklists that belong to the project or to a task. */
export function useLinkedCreation() {
  const context = useTaskScreen();
  const { data, screen, projectId } = context;
  const { t } = useTranslation();
  const alert = useAppAlert();
  const showFailure = useFailureAlert();
  const runBusy = useAppLoader();
  const { commitNoteDraft } = useNoteSaving();

  const workspaceId = () => referenceId(data.getView().project?.workspaceId);
  const linkOf = (task?: Task) => ({ projectId, ...(task && { taskId: String(task._id) }) });
  const fail = (error: unknown) => showFailure(t('taskLinks.actionFailed'), error);
  const expand = (task?: Task) => {
    if (!task) return;
    screen.set(({ expandedTaskIds }) => ({ expandedTaskIds: withEntry(expandedTaskIds, String(task._id)) }));
  };

  /** Saves an earlier note's draft, since only one draft can be open. Resolves to false if that fails. */
  async function finishEarlierNote(): Promise<boolean> {
    const earlier = screen.get().noteDraft;
    if (!earlier?.text.trim()) return true;
    const view = data.getView();
    expand(view.index.get(presentId(view, earlier.owner)));
    return runBusy('save', () => commitNoteDraft(earlier, earlier.text));
  }

  async function startNote(owner: LinkedOwner, ownerName: string, task?: Task) {
    if (!(await finishEarlierNote())) return;
    const item: LinkedResourceItem = {
      _id: `draft-note-${now()}`,
      _draft: true,
      title: t('blankNote.newNote'),
      linkOrder: null,
    };
    const noteDraft: NoteDraft = {
      owner,
      ownerName,
      link: linkOf(task),
      item,
      key: newKey(),
      text: '',
      tries: 0,
    };
    screen.set({ noteDraft });
    expand(task);
  }

  async function createChecklist(owner: LinkedOwner, ownerName: string, task?: Task) {
    const clientId = `creating-checklist-${now()}`;
    const fileName = task
      ? t('taskLinks.taskChecklistName')
      : withoutLeadingDash(t('taskLinks.linkedChecklistName', { owner: ownerName }));
    const fields = {
      fileName,
      color: '#25282D',
      assignees: [],
      items: [],
      images: [],
      completionMode: 'shared' as const,
      ...linkOf(task),
    };
    // A refused list that has items already is kept: it waits for the user among the sync issues.
    const keepAfter = (failure: Error) => !isTaken(failure) && hasWords(clientId);
    let existing: LinkedResourceEntry | undefined;
    const idempotencyKey = newKey();
    const creation = api
      .createChecklist(fields, workspaceId(), { keepAfter, idempotencyKey, keepBackup: true })
      .catch(async (error): Promise<Checklist> => {
        if (isTaken(error)) existing = await findExisting(context, owner, 'checklist');
        if (!existing) throw error;
        // Somebody else has created a checklist here: what is typed goes into that one.
        return { _id: existing.item._id } as Checklist;
      });
    // Until that one is found, the device needs this creation: what is typed is kept as a change of it.
    const forget = () => void dropBackup(idempotencyKey);
    creation.then(forget, forget);
    const item = {
      _id: clientId,
      _clientId: clientId,
      _creating: true,
      _creationPromise: creation,
      _creationKey: idempotencyKey,
      fileName,
      done: 0,
      total: 0,
      linkOrder: null,
      createdAt: new Date(now()).toISOString(),
    };
    cacheChecklist({
      ...item,
      items: [],
      workspaceId: workspaceId(),
      effectivePermissions: ['view', 'edit', 'checklist.complete'],
    } as unknown as Checklist);
    expand(task);
    screen.set(({ openLinkedKeys }) => ({
      freshLinkedId: clientId,
      openLinkedKeys: withEntry(openLinkedKeys, linkedKey(owner, { type: 'checklist', item })),
    }));
    try {
      await data.change(
        setLinkedEntries(owner, (entries) => [...entries, { type: 'checklist', item }]),
        async () => {
          const answer = await creation;
          // The open list must know its new id first. Otherwise the row would create a second store for that
          // id, while the user is typing into the first one.
          await ownIdKnown(clientId);
          return answer;
        },
        (answer) => {
          if (existing) {
            const key = linkedKey(owner, existing);
            screen.set(({ openLinkedKeys }) => ({ openLinkedKeys: withEntry(openLinkedKeys, key) }));
            return setLinkedEntries(owner, (entries) =>
              entries.filter((entry) => entry.item._id !== clientId),
            );
          }
          const record = recordOf<Checklist>(answer, t('tasksPage.errors.tryAgain'));
          const { _id, createdAt } = record;
          cacheChecklist(record);
          upsertCachedEntity('checklist', record);
          screen.set(({ freshLinkedId }) => (freshLinkedId === clientId ? { freshLinkedId: _id } : {}));
          return patchLinked(owner, 'checklist', clientId, {
            _id,
            createdAt,
            fileName: record.fileName,
            _creating: undefined,
            _creationPromise: undefined,
            _creationKey: undefined,
          });
        },
      );
    } catch (error) {
      fail(error);
    }
  }

  return {
    addLinkedResource(type: LinkedType, task?: Task) {
      const owner = task ? String(task._id) : 'project';
      if (linkedSlotOccupied(context, owner, type)) {
        alert(t('taskLinks.limit.title'), t(`taskLinks.limit.${type}`));
        return;
      }
      const ownerName = task ? (task.title ?? '') : (data.getView().project?.name ?? '');
      if (type === 'note') void startNote(owner, ownerName, task);
      else void createChecklist(owner, ownerName, task);
    },

    /** Deletes a note that was created for a picture and then left empty. */
    async discardFreshEmptyNote(owner: LinkedOwner, item: LinkedResourceItem) {
      const key = linkedKey(owner, { type: 'note', item });
      screen.set(({ openLinkedKeys }) => ({
        freshLinkedId: null,
        openLinkedKeys: withoutEntry(openLinkedKeys, key),
      }));
      try {
        await data.change(
          setLinkedEntries(owner, (entries) => entries.filter((entry) => entry.item._id !== item._id)),
          () => api.deleteNote(item._id),
        );
        resetAppDataCache();
      } catch (error) {
        fail(error);
        void data.load();
      }
    },
  };
}
