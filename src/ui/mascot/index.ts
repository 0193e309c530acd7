export { default } from './Kelpo';
export { KelpoFigure } from './KelpoFigure';
export { KelpoLoading } from './KelpoLoading';
export { KelpoBellIcon, KelpoNotification } from './KelpoNotification';
export { KelpoResting } from './KelpoResting';
export { KelpoSearching } from './KelpoSearching';
export type { KelpoMoment, KelpoMood } from './shape';
