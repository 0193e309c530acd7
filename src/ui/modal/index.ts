export { CoverWindow } from './CoverWindow';
export { Modal } from './Modal';
export { Outside } from './Outside';
