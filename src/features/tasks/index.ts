export { ActivityModal, ChecklistActivityModal } from './activity';
export { AssignedScreen } from './assigned/AssignedScreen';
export { TasksRoute } from './TasksRoute';
