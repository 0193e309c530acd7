import { setImmediate } from 'node:timers/promises';

/** In characters. Others are served after each part. */
const partLength = 1_000_000;

/**
 * Writes an answer as JSON. Records may stand in it as functions that give them: a long list of these is made part
 * by part, so that nobody waits for all of it.
 */
export async function* partsOf(answer: unknown): AsyncGenerator<Uint8Array<ArrayBuffer>> {
  let text = '';
  for (const piece of piecesOf(answer)) {
    text += piece;
    if (text.length < partLength) continue;
    yield Buffer.from(text);
    text = '';
    await setImmediate();
  }
  yield Buffer.from(text);
}

function* piecesOf(value: unknown): Generator<string> {
  if (typeof value === 'function') yield JSON.stringify(value());
  else if (!holdsFunctions(value)) yield JSON.stringify(value);
  else if (Array.isArray(value)) {
    for (const [place, entry] of value.entries()) {
      yield place === 0 ? '[' : ',';
      yield* piecesOf(entry);
    }
    yield ']';
  } else {
    const fields = Object.entries(value as object).filter(([, field]) => field !== undefined);
    for (const [place, [name, field]] of fields.entries()) {
      yield `${place === 0 ? '{' : ','}${JSON.stringify(name)}:`;
      yield* piecesOf(field);
    }
    yield '}';
  }
}

/** The entries of a list are all alike. */
function holdsFunctions(value: unknown): boolean {
  if (value === null || typeof value !== 'object') return typeof value === 'function';
  return Array.isArray(value) ? holdsFunctions(value[0]) : Object.values(value).some(holdsFunctions);
}
