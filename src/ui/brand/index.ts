export { AllNotesIcon } from './AllNotesIcon';
export { BrandName } from './BrandName';
