import type { ResourceShareModalProps } from './props';

/** The sheet that hands work to people and teams, moves it and exports it. */
export function ResourceShareModal(_props: ResourceShareModalProps) {
  return null;
}
