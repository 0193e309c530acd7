export { ResourceLocationRedirect as default } from '@/shell/redirects';
