const SERVER_FILE = /\/api\/files\/([0-9a-f]{24})(?=[/?#]|$)/i;

/** The id of the server's file that a reference names; null for data URLs and other addresses. */
export const serverFileIdOf = (url: unknown): string | null => {
  const text = String(url ?? '');
  return text.startsWith('data:') ? null : (SERVER_FILE.exec(text)?.[1] ?? null);
};

/** A new list with the item at that index, and nowhere else. */
export function insertAt<T>(list: readonly T[] | null | undefined, index: number, item: T): T[] {
  const rest = (list ?? []).filter((entry) => entry !== item);
  const place = Number.isInteger(index) ? Math.max(0, Math.min(index, rest.length)) : rest.length;
  return [...rest.slice(0, place), item, ...rest.slice(place)];
}
