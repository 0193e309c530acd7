/*
 * Sets up the shared page of written cards for checklists. The chosen scope decides which list is
 * loaded; the changes are built on that same list, so they act on what is shown. `CHECKLISTS`
 * holds what differs from other kinds: texts, icons, the path and how to read a record.
 */
import { useState } from 'react';
import { canAssignResource } from '@/data/permissions';
import type { Checklist } from '@/data/records';
import { type WrittenKind, WrittenPage } from '@/features/card-page';
import type { Scope } from '@/shell/card-list';
import { useChecklistChanges } from './useChecklistChanges';
import { useChecklistList } from './useChecklistList';

/**
 * Kept outside the component, so the page gets the same object on each render.
 */
const CHECKLISTS: WrittenKind<Checklist> = {
  type: 'checklist',
  texts: 'checklists',
  pathname: '/checklist',
  icon: 'checkbox',
  emptyIcon: 'checkbox-outline',
  emptyWidth: 260,
  keys: {
    assignSelected: 'checklists.assignTitle',
    assignFailed: 'checklists.errors.bulkAssignmentFailed',
    share: 'projectCard.actions.assign',
    restore: 'checklists.actions.restore',
    unarchive: 'checklists.actions.restore',
    trash: 'checklists.actions.moveToTrash',
    close: 'projectCard.actions.close',
  },
  noticeAbove: 150,
  mayShare: canAssignResource,
  // This may be undefined for a checklist without a name.
  titleOf: ({ fileName }) => fileName,
  // Joins the name and the item texts with spaces: "Trip" with the items "Tent" and "Map" gives
  // "Trip Tent Map". A missing name or item list counts as empty.
  textOf: ({ fileName = '', items = [] }) => `${fileName} ${items.map(({ text }) => text).join(' ')}`,
};

/** "/checklists" */
export function ChecklistsScreen() {
  // The page starts with the active checklists each time it is mounted.
  const [scope, setScope] = useState<Scope>('active');
  const list = useChecklistList(scope);
  const changes = useChecklistChanges(list);
  return (
    <WrittenPage
      kind={CHECKLISTS}
      scope={scope}
      // A second press on the archive or the trash leads back.
      onScope={(next) => setScope(next === scope ? 'active' : next)}
      list={list}
      changes={changes}
    />
  );
}
