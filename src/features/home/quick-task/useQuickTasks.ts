import { useState } from 'react';
import { createUnsent } from '@/data/unsent';
import { useAppLanguage, useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import type { ShowToast } from '../actions/useHomeToast';
import { createQuickTask } from './create-quick-task';
import { parseQuickTask, quickTaskDate } from './parse-quick-task';
import type { QuickTaskTarget } from './target-project';
import { unsentLines } from './unsent-lines';

/** Lines whose new project is being made. They wait on the device meanwhile, but aren't offered again. */
const onTheirWay = new Set<string>();

const keep = (line: string) => unsentLines.change((lines) => [...lines, line]);
const drop = (line: string) =>
  unsentLines.change((lines) => lines.filter((_, place) => place !== lines.indexOf(line)));

type Typed = { line: string /** The waiting line that it was. */; returned: string | null };
const unsentTyping = createUnsent<Typed>('quick-task');
const OPEN = '';

/** The line in the quick-task sheet, and what becomes of it. */
export function useQuickTasks(showToast: ShowToast, reload: () => void) {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const [isOpen, setIsOpen] = useState(false);
  const [typed] = useState(unsentTyping);
  const [line, showLine] = useState('');
  /** The waiting line that stands in the sheet. */
  const [returned, setReturned] = useState<string | null>(null);

  function setLine(text: string) {
    typed.set(OPEN, { line: text, returned });
    showLine(text);
  }

  /** Closes the sheet. Of a line that has come back, `rest` goes on waiting. */
  function finish(rest: string) {
    setIsOpen(false);
    typed.delete(OPEN);
    showLine('');
    setReturned(null);
    if (returned === null) return;
    void drop(returned);
    if (rest) void unsentLines.change((lines) => [rest, ...lines]);
  }

  async function submitQuickTask(target: QuickTaskTarget): Promise<void> {
    const moment = new Date(now());
    const { title, ...parse } = parseQuickTask(line, moment, language);
    const { userKey } = unsentLines.get();
    finish('');
    // A task that is being sent outlives the app; one that still waits for its project doesn't.
    let isWaiting = !target.project;
    if (isWaiting) {
      onTheirWay.add(line);
      void keep(line);
    }
    try {
      await createQuickTask(title, quickTaskDate(parse, moment), target, () => {
        if (isWaiting) void drop(line);
        isWaiting = false;
      });
      showToast(t('home.toast.added', { day: parse.dayLabel ?? t('home.quick.today') }));
      reload();
    } catch {
      await unsentLines.load();
      // Whoever has signed in meanwhile doesn't get the line.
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
      // The app may have been ended while the sheet was open.
      const left = typed.get(OPEN);
      const next = left?.line ? left : { line: first ?? '', returned: first };
      setReturned(next.returned);
      showLine(next.line);
      setIsOpen(true);
    },
    close: () => finish(line.trim()),
    giveUp: () => finish(''),
    submitQuickTask: (target: QuickTaskTarget) => void submitQuickTask(target),
  };
}

export type QuickTasks = ReturnType<typeof useQuickTasks>;
