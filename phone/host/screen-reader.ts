import type { DrawnView } from './screen.ts';

type Action = { name: string; label?: string };

export const textOf = (view: DrawnView): string =>
  view.kind === 'RCTRawText' ? String(view.props.text) : view.children.map(textOf).join('');

const isHidden = (props: DrawnView['props']) => props.importantForAccessibility === 'no-hide-descendants';

/** What a screen reader stops at, from top to bottom. */
export function stopsIn(view: DrawnView, isWithinStop = false): DrawnView[] {
  if (isHidden(view.props)) return [];
  const isStop = !!view.props.accessible || (view.kind === 'RCTText' && !isWithinStop);
  const inside = view.children.flatMap((child) => stopsIn(child, isStop || isWithinStop));
  return isStop ? [view, ...inside] : inside;
}

const ownText = (view: DrawnView): string =>
  view.kind === 'RCTRawText'
    ? textOf(view)
    : view.children
        .filter(({ props }) => !props.accessible && !isHidden(props))
        .map(ownText)
        .join('');

/** What it says there: a label or a value hides the texts within, and what is a stop of its own isn't read twice. */
export function heardAt(view: DrawnView): string {
  const { accessibilityLabel: label, accessibilityValue: value } = view.props;
  return [label, (value as { text?: string } | undefined)?.text].filter(Boolean).join(', ') || ownText(view);
}

/** The event that Android sends for one of a stop's actions; undefined if it doesn't offer this one. */
export function eventOf({ props }: DrawnView, action: string) {
  const own = (props.accessibilityActions as Action[] | undefined)?.find(({ name, label }) =>
    [name, label].includes(action),
  );
  if (own) return { type: 'topAccessibilityAction', payload: { actionName: own.name } };
  return action === 'activate' && props.focusable ? { type: 'topClick', payload: {} } : undefined;
}

/** Buttons that a screen reader finds but can't press. */
export const findDeadButtons = (views: readonly DrawnView[]): string[] =>
  views
    .flatMap((view) => stopsIn(view))
    .filter((stop) => stop.props.accessibilityRole === 'button' && !eventOf(stop, 'activate'))
    .map((stop) => `A screen reader can't press "${heardAt(stop)}"`);
