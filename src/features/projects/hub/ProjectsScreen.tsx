import { useWorkspace } from '@/ui/workspace';
import { HubPage } from './HubPage';
import { pageWorkspaceId } from './rules/scope';

/** Where the user's content is browsed: that of a workspace, or all of it. */
export function ProjectsScreen({ workspaceId = '' }: { workspaceId?: string }) {
  const pageId = pageWorkspaceId(workspaceId, useWorkspace().workspaces);
  return <HubPage key={pageId} workspaceId={pageId} />;
}
