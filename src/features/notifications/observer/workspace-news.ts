import { refreshAppData } from '@/data/app-data';
import { outdateSettings } from '@/features/workspaces';
import { type NotificationPayload, typeOf, workspaceIdOf } from '../routing/payload';

/** Refreshes the stored copies if a workspace got another owner or was deleted. */
export function takeInWorkspaceNews(payload: NotificationPayload): void {
  const type = typeOf(payload);
  if (type === 'workspace_ownership_transferred') outdateSettings(workspaceIdOf(payload));
  if (type === 'workspace_deleted')
    void refreshAppData({ filter: { access: 'all' }, force: true }).catch(() => undefined);
}
