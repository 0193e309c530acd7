export type { WorkspaceFilterMenuItem } from './FilterRow';
export { WorkspaceFilterMenu } from './WorkspaceFilterMenu';
