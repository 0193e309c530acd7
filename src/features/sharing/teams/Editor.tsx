/*
 * Connects the teams tab's one editing state to `PermissionEditor`; choices and cancelling go
 * straight to `actions`, while saving is passed in, because it differs between a team and a
 * member.
 */
import type { ReactNode } from 'react';
import { PermissionEditor } from '../look/PermissionEditor';
import type { TeamActions } from './useTeamActions';

type EditorProps = { actions: TeamActions; onSave: () => void; children?: ReactNode };

/** The rights of a team, or of one of its members. */
export function Editor({ actions, onSave, children }: EditorProps) {
  return (
    <PermissionEditor
      offered={actions.offered}
      chosen={actions.keys}
      disabled={actions.isBusy}
      isSaving={actions.isBusy}
      onChange={actions.setKeys}
      onCancel={actions.close}
      onSave={onSave}
    >
      {children}
    </PermissionEditor>
  );
}
