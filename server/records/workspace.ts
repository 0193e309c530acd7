import type { Viewer } from '../rules/viewer.ts';
import type { Workspace } from '../store/types.ts';

/** Without a key `status`: the app would read it as the state of a record. */
export const showWorkspace = (viewer: Viewer, { id, name, type, description }: Workspace) => ({
  _id: id,
  id,
  name,
  type,
  description,
  membership: { role: viewer.role(id), status: 'active' },
});
