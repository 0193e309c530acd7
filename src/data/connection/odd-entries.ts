const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

const mapFields = (fields: object, change: (value: unknown) => unknown): object =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, change(value)]));

function withoutNulls(value: unknown): unknown {
  if (Array.isArray(value)) return value.filter((entry) => entry !== null).map(withoutNulls);
  return isObject(value) ? mapFields(value, withoutNulls) : value;
}

/** Drops what isn't a record from lists of records. Lists in a record stay: photos can be text or objects. */
function withRecordsOnly(value: unknown): unknown {
  if (Array.isArray(value)) return value.some(isObject) ? value.filter(isObject) : value;
  return isObject(value) && !('_id' in value) ? mapFields(value, withRecordsOnly) : value;
}

// Finds nulls in lists, but not those of fields. A text that looks the same only costs a needless search.
const NULL_ENTRY = /[[,]\s*null\s*[,\]]/;

/** Parses an answer, without entries that can't belong to their list and would crash the screen. */
export function parseAnswer(text: string): unknown {
  const value: unknown = JSON.parse(text);
  return withRecordsOnly(NULL_ENTRY.test(text) ? withoutNulls(value) : value);
}
