import { useState } from 'react';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import type { ShowToast } from '../actions/useHomeToast';
import { createQuickTask } from './create-quick-task';
import { parseQuickTask, quickTaskDate } from './parse-quick-task';
import type { QuickTaskTarget } from './target-project';
import { unsentLines } from './unsent-lines';

/** The line in the quick-task sheet, and what becomes of it. */
export function useQuickTasks(showToast: ShowToast, reload: () => void) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const [line, setLine] = useState('');
  /** The waiting line that stands in the sheet. */
  const [returned, setReturned] = useState<string | null>(null);

  /** Closes the sheet. Of a line that has come back, `rest` goes on waiting. */
  function finish(rest: string) {
    setIsOpen(false);
    setLine('');
    setReturned(null);
    if (returned === null) return;
    void unsentLines.change((lines) => {
      const place = lines.indexOf(returned);
      const others = lines.filter((_, index) => index !== place);
      return rest ? [rest, ...others] : others;
    });
  }

  async function submit(target: QuickTaskTarget): Promise<void> {
    const moment = new Date(now());
    const { title, ...parse } = parseQuickTask(line, moment);
    finish('');
    try {
      await createQuickTask(title, quickTaskDate(parse, moment), target);
      showToast(t('home.toast.added', { day: parse.dayLabel ?? t('home.quick.today') }));
      reload();
    } catch {
      void unsentLines.change((lines) => [...lines, line]);
      showToast(t('home.toast.actionFailed'));
    }
  }

  return {
    isOpen,
    line,
    setLine,
    async open(): Promise<void> {
      const [first = null] = await unsentLines.load();
      setReturned(first);
      setLine(first ?? '');
      setIsOpen(true);
    },
    close: () => finish(line.trim()),
    submit: (target: QuickTaskTarget) => void submit(target),
  };
}

export type QuickTasks = ReturnType<typeof useQuickTasks>;
