export { DynamicGradientGlow } from './DynamicGradientGlow';
export { FolderCard, type FolderCardProps } from './FolderCard';
export { APPEARANCE_ACCENT_WIDTH, APPEARANCE_BORDER_WIDTH } from './geometry';
export { type FolderCardVariant, faceColor } from './look';
export { SoftPin } from './SoftPin';
