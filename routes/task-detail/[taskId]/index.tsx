export { TaskDetailRedirect as default } from '@/shell/redirects';
