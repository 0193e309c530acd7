import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { Browser } from 'playwright-core';

interface Picture {
  name: string;
  png: Buffer;
}

/** Writes one picture as it is, and several side by side with their names. */
export async function save(browser: Browser, out: string, pictures: Picture[]) {
  mkdirSync(dirname(out), { recursive: true });
  const [only, ...others] = pictures;
  if (only && others.length === 0) return writeFileSync(out, only.png);
  const page = await browser.newPage({ viewport: { width: 100, height: 100 } });
  const figures = pictures.map(
    ({ name, png }) =>
      `<figure><figcaption>${name}</figcaption><img src="data:image/png;base64,${png.toString('base64')}"></figure>`,
  );
  await page.setContent(`<style>
    body { margin: 0; display: inline-flex; gap: 12px; background: #888; font: 14px sans-serif }
    figure { margin: 4px } img { display: block }
  </style>${figures.join('')}`);
  writeFileSync(out, await page.locator('body').screenshot());
  await page.close();
}
