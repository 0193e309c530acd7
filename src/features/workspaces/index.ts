export type { CreateTarget } from './create-target/choices';
export { default as WorkspaceCreateTarget } from './create-target/WorkspaceCreateTarget';
