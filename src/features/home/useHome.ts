import { useState } from 'react';
import { canEditTaskContent } from '@/data/permissions';
import type { Project, Reference } from '@/data/records';
import { normalizeLanguage, useTranslation } from '@/i18n';
import { useWorkspace } from '@/ui/workspace';
import { useHomeToast } from './actions/useHomeToast';
import { useInvitationActions } from './actions/useInvitationActions';
import { useOpening } from './actions/useOpening';
import { useReminderActions } from './actions/useReminderActions';
import { useTaskActions } from './actions/useTaskActions';
import { momentOf } from './content/times';
import { useHomeData } from './content/useHomeData';
import { homeSections } from './sections/home-sections';
import { projectAccent, projectOf, scopeOf } from './sections/place';
import { linksByTask } from './sections/task-links';

type Placed = { projectId?: Reference; workspaceId?: Reference };

/** Everything that the parts of home show and do. */
export function useHome() {
  const { i18n } = useTranslation();
  const { workspaces } = useWorkspace();
  const { data, state, content, lockedTasks } = useHomeData();
  const { toast, showToast, closeToast } = useHomeToast();
  const [hopKey, setHopKey] = useState(0);
  const onComplete = () => setHopKey((key) => key + 1);

  const { projects } = content;
  const sections = homeSections(content, lockedTasks, state.recentlyCompleted, state.now);
  const links = linksByTask(content);
  const { openTaskCount, reminderCount, totalCount, overdue } = sections;
  const leftCount = openTaskCount + reminderCount;
  const isAllDone = !state.isLoading && state.areRemindersKnown && totalCount > 0 && leftCount === 0;
  const celebrateKey = useCelebration(state.isLoading, isAllDone, openTaskCount);
  const { fullName, name } = content.user ?? {};

  return {
    ...state,
    ...useTaskActions({ data, content, links, showToast, closeToast, onComplete }),
    ...useReminderActions({ data, showToast, onComplete }),
    ...useOpening(projects),
    respondToInvitation: useInvitationActions(data, showToast),
    content,
    sections,
    links,
    leftCount,
    isEmpty: [content.tasks, projects, content.notes, content.checklists].every(({ length }) => length === 0),
    language: normalizeLanguage(i18n.language),
    firstName: (fullName || name || '').trim().split(/\s+/)[0] ?? '',
    moment: momentOf(state.now),
    mood: overdue.length > 0 ? ('worried' as const) : isAllDone ? ('happy' as const) : ('idle' as const),
    hopKey,
    celebrateKey,
    toast,
    showToast,
    closeToast,
    mayChange: canEditTaskContent,
    scopeOf: (item: Placed) => scopeOf(item, projects as Project[], workspaces),
    accentOf: (item: Placed) => projectAccent(projectOf(item, projects) ?? item),
    reload: () => void data.loadHome({ isForced: true }),
  };
}

export type Home = ReturnType<typeof useHome>;

/** Counts how often the last task of the day was completed here. */
function useCelebration(isLoading: boolean, isAllDone: boolean, openTaskCount: number): number {
  const [seen, setSeen] = useState<{ count: number; key: number }>({ count: 0, key: 0 });
  if (!isLoading && seen.count !== openTaskCount) {
    setSeen({ count: openTaskCount, key: seen.key + (isAllDone && seen.count > 0 ? 1 : 0) });
  }
  return seen.key;
}
