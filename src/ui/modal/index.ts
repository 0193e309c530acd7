export { CoverWindow } from './CoverWindow';
export { BehindCover } from './cover';
export { Modal } from './Modal';
export { Outside } from './Outside';
