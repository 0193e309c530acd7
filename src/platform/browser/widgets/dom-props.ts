// @ts-expect-error: it has no types.
import createDOMProps from 'react-native-web/dist/modules/createDOMProps';

const SELECTABLE = ['tab', 'option', 'row', 'gridcell', 'treeitem', 'columnheader', 'rowheader'];

/** What a phone says of an element, in the browser's words: those that it refuses would be read out wrongly. */
export default function domProps(
  type: string,
  props: { focusable?: boolean },
  options: object,
): Record<string, unknown> {
  const its = createDOMProps(type, props, options);
  // Touchables of other packages say only that they take the focus.
  if (type === 'div' && props.focusable) its.role ??= 'button';
  const isSelected = its['aria-selected'];
  if (isSelected !== undefined && !SELECTABLE.includes(its.role)) {
    // A selected button is a pressed one here. No other elements can be selected.
    delete its['aria-selected'];
    if (its.role === 'button') its['aria-pressed'] = isSelected;
  }
  // On a phone, whatever is changed by swipes is a slider, with a value or without.
  if (its.role === 'slider' && its['aria-valuenow'] === undefined) delete its.role;
  if (its.role !== 'heading') delete its['aria-level'];
  // Buttons forget it.
  if (props.focusable === false) its.tabIndex = -1;
  return its;
}
