export { CoverWindow } from './CoverWindow';
export { Modal } from './Modal';
