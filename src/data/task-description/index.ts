export { createBlock, type DescriptionBlock, isBlockEmpty, markBlockEdited } from './blocks';
export { decodeDescription, encodeDescription } from './codec';
