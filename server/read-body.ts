import { Body } from './body.ts';
import { unreadable } from './refusals.ts';

// The app's largest body is a note with a long drawing. Some texts of that size take seconds to parse, and
// nobody else is served meanwhile. So each is measured first.
const deepest = 32;
const mostValues = 1_000_000;
/** An object with many different names is the slowest of all. */
const mostNames = 200;

export function readBody(text: string): Body {
  if (!text.trim()) return new Body({});
  let value: unknown;
  try {
    if (isWithinLimits(text)) value = JSON.parse(text);
  } catch {
    // Refused below.
  }
  if (!value || typeof value !== 'object' || Array.isArray(value))
    throw unreadable('The request could not be read.');
  return new Body(value as Record<string, unknown>);
}

function isWithinLimits(json: string): boolean {
  const names = new Set<string>();
  let depth = 0;
  let values = 0;
  let start = 0;
  let end = 0;
  for (let at = 0; at < json.length; at += 1) {
    const sign = json[at];
    if (sign === '"') {
      start = at;
      end = endOfText(json, at);
      if (end < 0) return false;
      at = end;
    } else if (sign === ':') names.add(json.slice(start, end));
    else if (sign === '[' || sign === '{') depth += 1;
    else if (sign === ']' || sign === '}') depth -= 1;
    if (sign === ',' || sign === '[' || sign === '{') values += 1;
    if (depth > deepest || values > mostValues || names.size > mostNames) return false;
  }
  return true;
}

/** The place of the quotation mark that ends the text which begins at `start`; -1 without one. */
function endOfText(json: string, start: number): number {
  let end = start;
  let isEscaped = true;
  while (isEscaped) {
    end = json.indexOf('"', end + 1);
    let slashes = 0;
    while (end > 0 && json[end - 1 - slashes] === '\\') slashes += 1;
    isEscaped = slashes % 2 === 1;
  }
  return end;
}
