import { pathTo } from './path-to.ts';
import type { DrawnView } from './screen.ts';

type Send = (view: DrawnView, type: string) => void;
type Tell = (event: string, value: object) => void;

/**
 * The views that an Android phone takes out and puts back to bring its children into a new order: all that a view
 * passes on its way down. See React Native's `Differentiator.cpp`.
 */
function putBack(before: readonly DrawnView[], after: readonly DrawnView[]): DrawnView[] {
  const staying = new Set(after.map(({ tag }) => tag));
  const inserted = new Set<number>();
  const moved: DrawnView[] = [];
  for (let [old, next] = [0, 0]; old < before.length || next < after.length; ) {
    const [view, wanted] = [before[old], after[next]];
    if (view && view.tag === wanted?.tag) next += 1;
    else if (view && inserted.has(view.tag)) moved.push(view);
    else if (!view || staying.has(view.tag)) {
      inserted.add(wanted!.tag);
      next += 1;
      continue;
    }
    old += 1;
  }
  return moved;
}

const KEYBOARD_HEIGHT = 400;

/** Which field has the focus, and whether the keyboard is up. */
export function createFocus(send: Send, tell: Tell) {
  let focused: DrawnView | null = null;
  let isUp = false;

  const move = (up: boolean) => {
    if (up === isUp) return;
    isUp = up;
    const height = up ? KEYBOARD_HEIGHT : 0;
    const event = { height, duration: 0, timestamp: Date.now(), target: focused?.tag ?? -1, type: 'default' };
    for (const moment of up ? ['WillShow', 'DidShow'] : ['WillHide', 'DidHide'])
      tell(`KeyboardController::keyboard${moment}`, event);
    tell(up ? 'keyboardDidShow' : 'keyboardDidHide', { endCoordinates: { height } });
  };
  const lose = () => {
    const field = focused;
    focused = null;
    if (field) send(field, 'topBlur');
  };

  /** Whether the field is among the views that the phone takes out, even if only for a moment. */
  const isTakenOut = (tag: number, before: readonly DrawnView[], after: readonly DrawnView[]): boolean => {
    if (before === after) return false;
    const drawn = new Map(before.map((view) => [view.tag, view]));
    return (
      pathTo(tag, putBack(before, after)).length > 0 ||
      after.some((view) => isTakenOut(tag, drawn.get(view.tag)?.children ?? [], view.children))
    );
  };

  return {
    hasKeyboard: () => isUp,
    /** Android raises no keyboard for a field whose window `isOpening`, and doesn't make up for it later. */
    take(field: DrawnView, isOpening = false) {
      if (focused?.tag !== field.tag) {
        lose();
        focused = field;
        send(field, 'topFocus');
      }
      if (!isOpening) move(true);
    },
    giveUp(field: DrawnView) {
      if (focused?.tag !== field.tag) return;
      lose();
      move(false);
    },
    /** The phone has drawn other views. A field that was taken out for that has lost the focus. */
    follow(before: readonly DrawnView[], after: readonly DrawnView[]) {
      const field = focused;
      if (!field || pathTo(field.tag, before).length === 0) return;
      const hasGone = pathTo(field.tag, after).length === 0;
      if (!hasGone && !isTakenOut(field.tag, before, after)) return;
      setTimeout(() => this.giveUp(field), 0);
    },
  };
}
