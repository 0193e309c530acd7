export type { CreateTarget } from './create-target/choices';
export { default as WorkspaceCreateTarget } from './create-target/WorkspaceCreateTarget';
export { WorkspaceRouteGate } from './route-gate/WorkspaceRouteGate';
