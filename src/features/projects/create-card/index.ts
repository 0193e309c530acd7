export { ProjectCreateCard } from './ProjectCreateCard';
