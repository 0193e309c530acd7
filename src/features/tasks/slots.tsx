import type { LinkedRow } from './rules/tree-rows';

/**
 * The parts of the screen that have folders of their own. Each reads what it needs through
 * `useTaskScreen`, `useProject` and `useScreen`, and is drawn by the screen in its place.
 */

export type LinkedRowProps = {
  row: LinkedRow;
  /** Takes the row up; call it from the long press that the row offers for it. */
  drag: () => void;
  isActive: boolean;
};

/** A linked note or checklist of the project or of a task. The branch line is drawn around it. */
export function LinkedRowSlot(_props: LinkedRowProps) {
  return null;
}

/** The buttons of the header while tasks are selected. */
export function SelectionBarSlot() {
  return null;
}

/** The sheets that open over the screen. */
export function SheetsSlot() {
  return null;
}
