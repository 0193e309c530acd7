export { ResourceLocationRedirect } from './ResourceLocationRedirect';
export { TaskDetailRedirect } from './TaskDetailRedirect';
