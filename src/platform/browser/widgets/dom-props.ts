// @ts-expect-error: it has no types.
import createDOMProps from 'react-native-web/dist/modules/createDOMProps';

const SELECTABLE = ['tab', 'option', 'row', 'gridcell', 'treeitem', 'columnheader', 'rowheader'];

/** What a phone calls a selected button is a pressed one here. No other elements but these can be selected. */
export default function domProps(type: string, props: object, options: object): Record<string, unknown> {
  const its = createDOMProps(type, props, options);
  const isSelected = its['aria-selected'];
  if (isSelected === undefined || SELECTABLE.includes(its.role)) return its;
  delete its['aria-selected'];
  if (its.role === 'button') its['aria-pressed'] = isSelected;
  return its;
}
