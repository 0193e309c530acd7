export { ProjectInfoSheet } from './ProjectInfoSheet';
export { ResourceInfoModal } from './ResourceInfoModal';
