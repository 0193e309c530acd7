// The arithmetic of the zoomable image. Gestures run on the animation thread: what they call needs "worklet".

type Size = { width: number; height: number };
/** How much larger the image is shown, and how far its centre lies from the middle. */
export type Zoom = { scale: number; x: number; y: number };

const MOST = 5;

/** Keeps the edges of a zoomed image outside the view, and centres an image that isn't zoomed. */
export function keepInside({ scale, x, y }: Zoom, { width, height }: Size): Zoom {
  'worklet';
  const bounded = Math.min(MOST, Math.max(1, scale));
  const mostX = ((bounded - 1) * width) / 2;
  const mostY = ((bounded - 1) * height) / 2;
  return {
    scale: bounded,
    x: Math.min(mostX, Math.max(-mostX, x)),
    y: Math.min(mostY, Math.max(-mostY, y)),
  };
}

/** Zooms so that what lies under the fingers stays there. `focus` counts from the middle of the view. */
export function zoomAt(start: Zoom, factor: number, focus: { x: number; y: number }): Zoom {
  'worklet';
  const scale = Math.min(MOST, Math.max(1, start.scale * factor));
  const grown = scale / start.scale;
  return { scale, x: focus.x - (focus.x - start.x) * grown, y: focus.y - (focus.y - start.y) * grown };
}
