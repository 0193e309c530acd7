const RECORDS_AT_ONCE = 250;

/**
 * Returns the same text as `JSON.stringify`, but pauses after every few hundred list entries: in one go, a
 * large copy would block the screen.
 */
export function jsonInPieces(data: object, pause: () => Promise<unknown>): Promise<string> {
  let sincePause = 0;

  async function listText(list: unknown[]): Promise<string> {
    const pieces: string[] = [];
    for (let start = 0; start < list.length; start += RECORDS_AT_ONCE) {
      const some = list.slice(start, start + RECORDS_AT_ONCE);
      pieces.push(JSON.stringify(some).slice(1, -1));
      sincePause += some.length;
      if (sincePause < RECORDS_AT_ONCE) continue;
      sincePause = 0;
      await pause();
    }
    return `[${pieces.join(',')}]`;
  }

  async function textOf(value: unknown): Promise<string> {
    if (Array.isArray(value)) return listText(value);
    if (typeof value !== 'object' || value === null || 'toJSON' in value) return JSON.stringify(value);
    const fields: string[] = [];
    for (const [name, field] of Object.entries(value)) {
      const text = await textOf(field);
      if (text !== undefined) fields.push(`${JSON.stringify(name)}:${text}`);
    }
    return `{${fields.join(',')}}`;
  }

  return textOf(data);
}
