// @ts-expect-error: it has no types.
import createDOMProps from 'react-native-web/dist/modules/createDOMProps';

const SELECTABLE = ['tab', 'option', 'row', 'gridcell', 'treeitem', 'columnheader', 'rowheader'];

/** Turns React Native's accessibility props into valid ARIA: invalid attributes would be read out wrongly. */
export default function domProps(
  type: string,
  props: { focusable?: boolean },
  options: object,
): Record<string, unknown> {
  const its = createDOMProps(type, props, options);
  // Touchables of other packages have no role. They only set `focusable`.
  if (type === 'div' && props.focusable) its.role ??= 'button';
  const isSelected = its['aria-selected'];
  if (isSelected !== undefined && !SELECTABLE.includes(its.role)) {
    // In ARIA, a selected button is a pressed one, and no other elements can be selected.
    delete its['aria-selected'];
    if (its.role === 'button') its['aria-pressed'] = isSelected;
  }
  // On a phone, everything that is adjusted by swipes is a slider. In ARIA, a slider needs a value.
  if (its.role === 'slider' && its['aria-valuenow'] === undefined) delete its.role;
  if (its.role === 'button' && 'aria-valuetext' in its) {
    // On a phone, a button can have a value. In ARIA, that is its description.
    its['aria-description'] = its['aria-valuetext'];
    delete its['aria-valuetext'];
  }
  if (its.role !== 'heading') delete its['aria-level'];
  // `Pressable` sets its own `tabIndex`, whatever `focusable` says.
  if (props.focusable === false) its.tabIndex = -1;
  return its;
}
