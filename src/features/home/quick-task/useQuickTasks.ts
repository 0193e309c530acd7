import { useState } from 'react';
import { forgetTypedTitles } from '@/data/api';
import { createUnsent } from '@/data/unsent';
import { useAppLanguage, useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import type { ShowToast } from '../actions/useHomeToast';
import { createQuickTask } from './create-quick-task';
import { parseQuickTask, quickTaskDate } from './parse-quick-task';
import type { QuickTaskTarget } from './target-project';
import { unsentLines } from './unsent-lines';

/** Lines whose new project is being created. They are stored meanwhile, but not offered to the user again. */
const onTheirWay = new Set<string>();

const keep = (line: string) => unsentLines.change((lines) => [...lines, line]);
const drop = (line: string) =>
  unsentLines.change((lines) => lines.filter((_, place) => place !== lines.indexOf(line)));

type Typed = {
  line: string;
  /** The stored line with which the sheet was opened. */
  returned: string | null;
};
const unsentTyping = createUnsent<Typed>('quick-task');
const OPEN = '';

/** The line in the quick-task sheet, and what becomes of it. */
export function useQuickTasks(showToast: ShowToast, reload: () => void) {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const [isOpen, setIsOpen] = useState(false);
  const [typed] = useState(unsentTyping);
  const [line, showLine] = useState('');
  /** The stored line with which the sheet was opened. */
  const [returned, setReturned] = useState<string | null>(null);

  function setLine(text: string) {
    if (!text) forgetTypedTitles();
    typed.set(OPEN, { line: text, returned });
    showLine(text);
  }

  /** Closes the sheet, and forgets its line. */
  function finish() {
    setIsOpen(false);
    typed.delete(OPEN);
    showLine('');
    setReturned(null);
    if (returned !== null) void drop(returned);
  }

  async function submitQuickTask(target: QuickTaskTarget): Promise<void> {
    const time = new Date(now());
    const { title, ...parse } = parseQuickTask(line, time, language);
    const { userKey } = unsentLines.get();
    finish();
    // The queue keeps a task that is being sent. Until the project exists, the line must be stored here.
    let isWaiting = !target.project;
    if (isWaiting) {
      onTheirWay.add(line);
      void keep(line);
    }
    try {
      await createQuickTask(title, quickTaskDate(parse, time), target, () => {
        if (isWaiting) void drop(line);
        isWaiting = false;
      });
      showToast(t('home.toast.added', { day: parse.dayLabel ?? t('home.quick.today') }));
      reload();
    } catch {
      await unsentLines.load();
      // Another user may have signed in meanwhile, who must not get the line.
      if (unsentLines.get().userKey !== userKey) return;
      if (!isWaiting) void keep(line);
      showToast(t('home.toast.actionFailed'));
    } finally {
      onTheirWay.delete(line);
    }
  }

  return {
    isOpen,
    line,
    setLine,
    async open(): Promise<void> {
      const first = (await unsentLines.load()).find((waiting) => !onTheirWay.has(waiting)) ?? null;
      // What was typed before is shown again, also if the app has ended since.
      const left = typed.get(OPEN);
      const next = left?.line ? left : { line: first ?? '', returned: first };
      setReturned(next.returned);
      showLine(next.line);
      setIsOpen(true);
    },
    /** By a tap beside the sheet, for instance: its line is there again when it opens. */
    close: () => (line.trim() ? setIsOpen(false) : finish()),
    giveUp() {
      forgetTypedTitles();
      finish();
    },
    submitQuickTask: (target: QuickTaskTarget) => void submitQuickTask(target),
  };
}

export type QuickTasks = ReturnType<typeof useQuickTasks>;
