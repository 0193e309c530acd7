import type { Reminder } from '@/data/api';
import type { AppData } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import type { Checklist, Note, Project, Reference, Workspace } from '@/data/records';
import type { ReminderSnoozes } from '@/data/reminders';
import { placedReminder } from './reminders';
import { tasksOf } from './tasks';
import type { CalendarEntry, ContentType, DatedTask, Place } from './types';

type Context = {
  /** The workspaces that the user can open. */
  workspaces: Workspace[];
  snoozes: ReminderSnoozes;
  /** Shown in place of unknown names: of a workspace, and of an assigned task's project. */
  texts: { workspace: string; assignedTask: string };
};

type SentWorkspace = Partial<Workspace> & { label?: string };

/** The content of the calendar: dated tasks, and entries for projects, notes, checklists and reminders. */
export function buildCalendarEntries(
  data: AppData,
  { workspaces, snoozes, texts }: Context,
): { tasks: DatedTask[]; entries: CalendarEntry[] } {
  const people = new Map(data.users.map(({ email, fullName }) => [email, fullName || email]));
  const ownerName = (email: string | undefined) => people.get(email) ?? email;

  const known = new Map<string, SentWorkspace>(
    (workspaces.length > 0 ? workspaces : data.workspaces).map((one) => [String(one._id), one]),
  );
  const placeOf = ({ workspaceId }: { workspaceId?: Reference }): Place => {
    const id = referenceId(workspaceId);
    const isWhole = typeof workspaceId === 'object' && workspaceId !== null && 'type' in workspaceId;
    const workspace = isWhole ? (workspaceId as SentWorkspace) : known.get(id);
    const isSharedWorkspace = workspace?.type === 'company';
    const name = workspace?.name || workspace?.label || texts.workspace;
    return { workspaceId: id || null, isSharedWorkspace, workspaceName: isSharedWorkspace ? name : null };
  };

  const contentEntry = (resourceType: ContentType, record: Project | Note | Checklist): CalendarEntry[] => {
    const { startDate, dueDate, createdAt } = record as Project;
    const otherwise = resourceType === 'project' ? null : createdAt;
    const calendarStart = startDate || dueDate || otherwise;
    if (!calendarStart) return [];
    return [
      {
        ...record,
        ...placeOf(record),
        resourceType,
        ownerName: ownerName(record.ownerEmail),
        calendarStart,
        calendarEnd: dueDate || calendarStart,
      },
    ];
  };

  const tasks = tasksOf(data, placeOf, texts.assignedTask);
  const records = {
    task: tasks as Map<string, object>,
    note: byId(data.notes),
    checklist: byId(data.checklists),
    project: byId(data.projects),
  };
  const reminderEntry = (reminder: Reminder): CalendarEntry[] => {
    const placed = placedReminder(reminder, snoozes);
    if (!placed) return [];
    const { type, sourceId, at } = placed;
    const target = records[type].get(sourceId) as Partial<CalendarEntry> | undefined;
    return [
      {
        projectId: reminder.projectId,
        ...target,
        ...placeOf(referenceId(target?.workspaceId) ? target! : reminder),
        _id: target?._id ?? sourceId,
        _calendarKey: `reminder-${reminder._id}`,
        resourceType: type,
        title: target?.title || target?.fileName || target?.name || reminder.title,
        fileName: target?.fileName ?? (type === 'checklist' ? reminder.title : undefined),
        name: target?.name ?? (type === 'project' ? reminder.title : undefined),
        ownerName: ownerName(target?.ownerEmail),
        calendarStart: at,
        calendarEnd: at,
      },
    ];
  };

  return {
    tasks: [...tasks.values()].filter(({ startDate, dueDate }) => startDate || dueDate),
    entries: [
      ...data.projects.flatMap((project) => contentEntry('project', project)),
      ...data.notes.flatMap((note) => contentEntry('note', note)),
      ...data.checklists.flatMap((checklist) => contentEntry('checklist', checklist)),
      ...(data.reminders ?? []).flatMap(reminderEntry),
    ],
  };
}

const byId = (records: { _id: string }[]): Map<string, object> =>
  new Map(records.map((record) => [String(record._id), record]));
