import { describe, expect, it } from 'vitest';
import type { Checklist, Note, Project, Task } from '@/data/records';
import { countForSidebar } from './counts';
import { panelWidth, rowMetrics } from './metrics';

describe('fitting the rows', () => {
  const metrics = (listHeight: number, width: number, workspaceCount: number) =>
    rowMetrics({ listHeight, window: { width, height: 0 }, insets: { top: 0, bottom: 0 }, workspaceCount });

  it.each([
    [600, 400, 2, { rowHeight: 40, fontSize: 12.5, lineHeight: 16, iconSize: 20, iconBox: 30 }, 13.83],
    [600, 768, 2, { rowHeight: 40, fontSize: 12.5, lineHeight: 16, iconSize: 20, iconBox: 30 }, 2],
    [300, 400, 0, { rowHeight: 33, fontSize: 12, lineHeight: 16, iconSize: 18, iconBox: 27 }, 0.4],
    [200, 400, 0, { rowHeight: 30, fontSize: 11.5, lineHeight: 15, iconSize: 17, iconBox: 26 }, 0],
  ])('%i high, window %i wide, %i workspaces', (height, width, workspaceCount, expected, gap) => {
    const { rowGap, ...rest } = metrics(height, width, workspaceCount);
    expect(rest).toEqual(expected);
    expect(rowGap).toBeCloseTo(gap, 2);
  });

  it('takes the window less its edges while the list is not laid out', () => {
    const window = { width: 400, height: 750 };
    const early = rowMetrics({ listHeight: 0, window, insets: { top: 24, bottom: 16 }, workspaceCount: 2 });
    expect(early).toEqual(metrics(600, 400, 2));
  });

  it.each([
    [400, 1, 220],
    [400, 1.3, 286],
    [400, 2, 312],
    [250, 1, 195],
    [1024, 1, 320],
  ])('a window %i wide with letters × %f gets a panel of %i', (window, fontScale, panel) =>
    expect(panelWidth(window, fontScale)).toBe(panel),
  );
});

describe('counting', () => {
  const me = { _id: 'me', email: 'Me@example.org' };
  const mine = { ownerUserId: 'me' };

  it('counts each loose item once, by workspace, and tells what others share', () => {
    const { pages, workspaces } = countForSidebar({
      currentUser: me,
      projects: [
        { _id: 'p1', name: '', ...mine, workspaceId: { _id: 'w1' } },
        { _id: 'p2', name: '', ownerUserId: { _id: 'other' }, workspaceId: 'w1' },
        { _id: 'p3', name: '', isDeleted: true },
      ] as Project[],
      notes: [
        { _id: 'n1', title: 'inside a project', projectId: 'p1' },
        { _id: 'n2', title: 'in a deleted one', projectId: 'p3', ownerEmail: 'ME@example.org' },
        { _id: 'n3', title: 'archived', status: 'archived' },
      ] as Note[],
      checklists: [
        { _id: 'c1', fileName: 'of another, known by address', createdByEmail: 'ada@example.org' },
        { _id: 'c2', fileName: 'of nobody known' },
        { _id: 'c3', fileName: 'completed', status: 'completed' },
      ] as Checklist[],
      assignedTasks: [
        { createdByEmail: 'me@example.org' },
        { createdByEmail: 'ada@example.org' },
        {},
      ] as Task[],
      unreadConversations: ['a', 'b', 'a'],
      archivedNotes: [{ _id: 'n3' }, { _id: 'n4', isDeleted: true }] as Note[],
      archivedProjects: [{ _id: 'p4' }] as Project[],
    });
    expect(pages).toEqual({ all: 7, assigned: 4, messages: 2, archive: 2 });
    expect(workspaces).toEqual({ w1: 2, personal: 3 });
  });

  it('is nothing without an answer', () => {
    expect(countForSidebar(null)).toEqual({
      pages: { all: 0, assigned: 0, messages: 0, archive: 0 },
      workspaces: {},
    });
  });
});
