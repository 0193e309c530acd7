export { OptionModal } from './OptionModal';
export type { OptionSheetOption } from './OptionRow';
