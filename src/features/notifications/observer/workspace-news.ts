import { refreshAppData } from '@/data/app-data';
import { outdateSettings } from '@/features/workspaces';
import { type NotificationPayload, typeOf, workspaceIdOf } from '../routing/payload';

/** What the device has stored is outdated when a workspace gets another owner or is deleted. */
export function takeInWorkspaceNews(payload: NotificationPayload): void {
  const type = typeOf(payload);
  if (type === 'workspace_ownership_transferred') outdateSettings(workspaceIdOf(payload));
  if (type === 'workspace_deleted')
    void refreshAppData({ filter: { access: 'all' }, force: true }).catch(() => undefined);
}
