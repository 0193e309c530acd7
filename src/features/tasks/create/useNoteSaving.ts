import { useLayoutEffect, useState } from 'react';
import { api } from '@/data/api';
import { upsertCachedEntity } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import { serverIdOf } from '@/data/offline';
import type { Note } from '@/data/records';
import { cacheNote } from '@/data/resource-caches';
import { currentSession } from '@/data/session';
import { withEntry } from '@/data/state';
import { addTextToNote, plainLines } from '@/features/notes';
import { useTranslation } from '@/i18n';
import { useFailureAlert } from '@/ui/feedback';
import { type LinkedResourceItem, linkedKey } from '../rules/linked-entries';
import { setLinkedEntries } from '../store/changes';
import { isPresent } from '../store/present-id';
import type { NoteDraft } from '../store/screen-state';
import { type TaskScreenValue, useTaskScreen } from '../TaskScreenContext';
import { findExisting, isTaken } from './existing';
import { recordOf, withoutLeadingDash } from './new-record';

/** One save per draft: leaving the field, leaving the screen and starting another note may all ask for it. */
const savings = new WeakMap<LinkedResourceItem, Promise<boolean>>();

/** One project may be open on several screens, as when a notification opens it anew. Each shows the same draft. */
const openScreens = new Set<Pick<TaskScreenValue, 'data' | 'screen'>>();

export function useOpenScreen(): void {
  const { data, screen } = useTaskScreen();
  // Before the screen whose place this one takes saves the draft: that one does so in the cleanup of an effect.
  useLayoutEffect(() => {
    const opened = { data, screen };
    openScreens.add(opened);
    return () => void openScreens.delete(opened);
  }, [data, screen]);
}

/** Saves a draft as a note. Resolves to false on failure: the draft then stays and can be saved again. */
export function useNoteSaving() {
  const context = useTaskScreen();
  const { data, screen } = context;
  const { t } = useTranslation();
  const fail = useFailureAlert();
  // Leaving the screen saves, which may be after the sign-out.
  const [session] = useState(currentSession);

  /** The screens that show the draft, unless a later one has taken its place. This one may be closed already. */
  const showing = ({ item }: NoteDraft) =>
    [{ data, screen }, ...openScreens].filter((each) => each.screen.get().noteDraft?.item === item);

  /** Changes the draft wherever it is open: what is typed into a field that stays behind would be lost. */
  function replace(draft: NoteDraft, next: (draft: NoteDraft) => NoteDraft | null): void {
    const screens = showing(draft).map((each) => each.screen);
    const open = screens[0]?.get().noteDraft;
    if (!open) return;
    const noteDraft = next(open);
    for (const each of screens) each.set({ noteDraft });
  }

  const workspaceId = () => referenceId(data.getView().project?.workspaceId);
  const contentOf = ({ link, ownerName }: NoteDraft, text: string) => ({
    title: withoutLeadingDash(t('taskLinks.linkedNoteName', { owner: ownerName })),
    richContent: plainLines(text),
    drawingData: [],
    images: [],
    ...link,
  });

  async function createNote(draft: NoteDraft, text: string): Promise<Note> {
    const { owner, key } = draft;
    const fields = contentOf(draft, text);
    // Without its task the draft has no field any more: if it is refused, it waits among the sync issues.
    const keepAfter = () => owner !== 'project' && !isPresent(data.getView(), owner);
    const saving = { keepAfter, session, idempotencyKey: key };
    const answer = await api.createNote(fields, workspaceId(), saving);
    const note = recordOf<Note>(answer, t('tasksPage.errors.tryAgain'));
    await writeOn(note, fields.richContent);
    const item = { _id: note._id, title: note.title, linkOrder: null, createdAt: note.createdAt };
    if (!session.signIn.isOver) {
      cacheNote(note);
      upsertCachedEntity('note', note);
    }
    const added = setLinkedEntries(owner, (entries) => [
      ...entries.filter((entry) => serverIdOf(entry.item._id) !== serverIdOf(note._id)),
      { type: 'note', item },
    ]);
    for (const each of new Set([data, ...showing(draft).map((other) => other.data)])) each.accept(added);
    return note;
  }

  /** Another tab or run may have created the note with an earlier text. */
  async function writeOn({ _id, __v, richContent: before }: Note, richContent: string): Promise<void> {
    if (before === undefined || before === richContent) return;
    const saving = { session, base: { richContent: before }, keepAfter: () => true };
    await api.updateNote(_id, { richContent, baseRevision: __v }, saving);
  }

  function openForImage({ owner }: NoteDraft, { _id }: Note, text: string) {
    const key = linkedKey(owner, { type: 'note', item: { _id } });
    screen.set(({ openLinkedKeys, freshLinkedId }) => ({
      freshLinkedId: text.trim() ? freshLinkedId : _id,
      openLinkedKeys: withEntry(openLinkedKeys, key),
      pendingImageKey: key,
    }));
  }

  /** Somebody else has created a note here: appends the text to it, and unfolds it. */
  async function addToStanding({ owner }: NoteDraft, text: string): Promise<boolean> {
    const existing = await findExisting(context, owner, 'note');
    if (!existing) return false;
    const report = (error: unknown) => fail(t('taskLinks.actionFailed'), error);
    if (text.trim()) await addTextToNote(existing.item._id, text, report);
    const key = linkedKey(owner, existing);
    screen.set(({ openLinkedKeys }) => ({ openLinkedKeys: withEntry(openLinkedKeys, key) }));
    return true;
  }

  async function save(draft: NoteDraft, text: string): Promise<boolean> {
    const wantsImage = screen.get().draftWantsImage;
    screen.set({ draftWantsImage: false });
    if (text.trim() || wantsImage) {
      replace(draft, (open) => ({ ...open, text, isBeingSaved: true }));
      try {
        const note = await createNote(draft, text).catch(async (error: unknown) => {
          if (isTaken(error) && (await addToStanding(draft, text))) return null;
          throw error;
        });
        if (note && wantsImage) openForImage(draft, note, text);
      } catch (error) {
        savings.delete(draft.item);
        replace(draft, (open) => ({ ...open, tries: open.tries + 1, isBeingSaved: false }));
        fail(t('taskLinks.actionFailed'), error);
        return false;
      }
    }
    replace(draft, () => null);
    return true;
  }

  return {
    commitNoteDraft(draft: NoteDraft, text: string): Promise<boolean> {
      const saving = savings.get(draft.item) ?? save(draft, text);
      savings.set(draft.item, saving);
      return saving;
    },
    /** To be called as the app is left. If it ends, its next start saves the draft. */
    keepNoteDraft(draft: NoteDraft): void {
      if (draft.key && !savings.has(draft.item)) {
        void api.backUpNote(draft.key, contentOf(draft, draft.text), workspaceId());
      }
    },
  };
}
