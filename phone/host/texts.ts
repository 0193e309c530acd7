import type { DrawnView } from './screen.ts';

/** A frame passes before the phone shows what the app has drawn. */
const FRAME_MS = 16;

/** What the phone's own fields hold. The app may change a text only if it has heard of the last letter. */
export function createTexts(onChange: () => void) {
  const fields = new Map<number, { text: string; events: number; drawn?: unknown }>();
  const fieldOf = ({ tag }: DrawnView) => {
    const field = fields.get(tag) ?? { text: '', events: 0 };
    fields.set(tag, field);
    return field;
  };
  /** The app wants another text. `heard` is the number of the last event that it knows. */
  const change = (view: DrawnView, heard: unknown, text: unknown) => {
    const field = fieldOf(view);
    setTimeout(() => {
      if (typeof text === 'string' && Number(heard ?? 0) >= field.events) field.text = text;
      onChange();
    }, FRAME_MS);
  };
  return {
    textOf: (view: DrawnView) => fieldOf(view).text,
    change,
    /** The app has drawn the field. */
    draw(view: DrawnView) {
      const field = fieldOf(view);
      const { text, mostRecentEventCount } = view.props;
      if (text !== field.drawn) change(view, mostRecentEventCount, text);
      field.drawn = text;
    },
    /** Somebody types at the end of the text. Returns what the app is told of it. */
    write(view: DrawnView, letters: string) {
      const field = fieldOf(view);
      field.text += letters;
      field.events += 1;
      onChange();
      return { text: field.text, eventCount: field.events, target: view.tag, timeStamp: performance.now() };
    },
  };
}
