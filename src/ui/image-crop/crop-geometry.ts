// The arithmetic of the crop screen. Gestures run on the animation thread: what they call needs "worklet".

export type Size = { width: number; height: number };
export type Edges = { left: number; top: number; right: number; bottom: number };

/** Where the whole image is shown; `scale` is layout units for each image pixel. */
export type ImageFrame = Edges & Size & { scale: number };

export const MIN_CROP_SIZE = 64;
const EDGE_TOLERANCE = 2;

// Where low exceeds high, high wins.
const clamp = (value: number, low: number, high: number): number => {
  'worklet';
  return Math.min(high, Math.max(low, value));
};

/**
 * The size of the image as it is displayed. The measured size wins: a picker may swap width and height of a
 * portrait photo, which the camera has stored lying on its side.
 */
export function seenSize(picked: Partial<Size>, measured: Size | null): Size | null {
  if (measured) return measured;
  const { width, height } = picked;
  return width && height ? { width, height } : null;
}

/** The image as large as it fits into the stage, in its centre. */
export function fitImage(stage: Size, image: Size): ImageFrame {
  const scale = Math.min(stage.width / image.width, stage.height / image.height);
  const width = image.width * scale;
  const height = image.height * scale;
  const left = (stage.width - width) / 2;
  const top = (stage.height - height) / 2;
  return { left, top, right: left + width, bottom: top + height, width, height, scale };
}

export type CornerName = 'topLeft' | 'topRight' | 'bottomLeft' | 'bottomRight';

/** The box with one corner moved by (dx, dy) from where it was at `start`. */
export function dragCorner(
  corner: CornerName,
  box: Edges,
  start: Edges,
  frame: Edges,
  dx: number,
  dy: number,
): Edges {
  'worklet';
  const atLeft = corner === 'topLeft' || corner === 'bottomLeft';
  const atTop = corner === 'topLeft' || corner === 'topRight';
  return {
    left: atLeft ? clamp(start.left + dx, frame.left, box.right - MIN_CROP_SIZE) : box.left,
    right: atLeft ? box.right : clamp(start.right + dx, box.left + MIN_CROP_SIZE, frame.right),
    top: atTop ? clamp(start.top + dy, frame.top, box.bottom - MIN_CROP_SIZE) : box.top,
    bottom: atTop ? box.bottom : clamp(start.bottom + dy, box.top + MIN_CROP_SIZE, frame.bottom),
  };
}

/** The box moved as a whole, kept inside the frame. */
export function moveBox(start: Edges, frame: Edges, dx: number, dy: number): Edges {
  'worklet';
  const width = start.right - start.left;
  const height = start.bottom - start.top;
  const left = clamp(start.left + dx, frame.left, frame.right - width);
  const top = clamp(start.top + dy, frame.top, frame.bottom - height);
  return { left, top, right: left + width, bottom: top + height };
}

/** True when the box still lies on the image's edges, give or take a little. */
export const coversImage = (box: Edges, frame: Edges): boolean =>
  box.left - frame.left <= EDGE_TOLERANCE &&
  box.top - frame.top <= EDGE_TOLERANCE &&
  frame.right - box.right <= EDGE_TOLERANCE &&
  frame.bottom - box.bottom <= EDGE_TOLERANCE;

/** The box in image pixels, never past the image's edges. */
export function cutArea(box: Edges, frame: ImageFrame, image: Size) {
  const x = Math.max(0, Math.round((box.left - frame.left) / frame.scale));
  const y = Math.max(0, Math.round((box.top - frame.top) / frame.scale));
  return {
    x,
    y,
    width: Math.min(image.width - x, Math.round((box.right - box.left) / frame.scale)),
    height: Math.min(image.height - y, Math.round((box.bottom - box.top) / frame.scale)),
  };
}
