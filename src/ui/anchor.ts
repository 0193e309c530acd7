import type { HostInstance } from 'react-native';
import { appLeft } from '@/platform/browser';

/** Where an element lies in the window; menus and bubbles point at it. */
export type AnchorRect = { x: number; y: number; width: number; height: number };

/** Resolves to null if the element is gone or has no size yet. */
export function measureAnchor(element: HostInstance | null): Promise<AnchorRect | null> {
  return new Promise((resolve) => {
    if (!element) return resolve(null);
    element.measureInWindow((x, y, width, height) =>
      resolve([x, y, width, height].every(Number.isFinite) ? { x: x - appLeft(), y, width, height } : null),
    );
  });
}
