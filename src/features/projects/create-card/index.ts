export { CREATE_CELL, withCreateCell } from './create-cell';
export { ProjectCreateCard } from './ProjectCreateCard';
export { useCreateProject } from './useCreateProject';
