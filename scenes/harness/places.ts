import type { Locator } from 'playwright-core';

export type Place = { text: string; x: number; y: number };

/**
 * The centres of all matching elements, read at once. Don't read them one by one: if an element disappeared
 * meanwhile, Playwright would wait for it until the scene fails.
 */
export const placesOf = (locator: Locator): Promise<Place[]> =>
  locator.filter({ visible: true }).evaluateAll((elements) =>
    elements.map((element) => {
      const { x, y, width, height } = element.getBoundingClientRect();
      return { text: element.textContent ?? '', x: x + width / 2, y: y + height / 2 };
    }),
  );
