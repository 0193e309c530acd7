/** Runs in the page, since the scene may be too slow: presses a button as soon as a text is there. */
export async function pressOnceShown([button, text]: string[]): Promise<void> {
  const find = (words?: string) =>
    [...document.querySelectorAll('*')].findLast(({ textContent }) => textContent === words);
  while (!find(text)) await new Promise(requestAnimationFrame);
  const { x, y } = find(button)!.getBoundingClientRect();
  (document.elementFromPoint(x + 1, y + 1) as HTMLElement).click();
}
