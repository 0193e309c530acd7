export { TasksRoute } from './TasksRoute';
