export { UnknownPage as default } from '@/shell/UnknownPage';
