import { refreshAppData } from '@/data/app-data';
import { outdateSettings } from '@/features/workspaces';
import { type NotificationPayload, typeOf, workspaceIdOf } from '../routing/payload';

/** Refreshes what the device has stored when a workspace gets another owner or is deleted. */
export function takeInWorkspaceNews(payload: NotificationPayload): void {
  const type = typeOf(payload);
  if (type === 'workspace_ownership_transferred') outdateSettings(workspaceIdOf(payload));
  if (type === 'workspace_deleted')
    void refreshAppData({ filter: { access: 'all' }, force: true }).catch(() => undefined);
}
