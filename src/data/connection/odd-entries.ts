const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

const mapFields = (fields: object, change: (value: unknown) => unknown): object =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, change(value)]));

function withoutNulls(value: unknown): unknown {
  if (Array.isArray(value)) return value.filter((entry) => entry !== null).map(withoutNulls);
  return isObject(value) ? mapFields(value, withoutNulls) : value;
}

/** A list of records holds nothing else. What lies within a record may be mixed, such as its photos. */
function withRecordsOnly(value: unknown): unknown {
  if (Array.isArray(value)) return value.some(isObject) ? value.filter(isObject) : value;
  return isObject(value) && !('_id' in value) ? mapFields(value, withRecordsOnly) : value;
}

// A field without a value stands behind a colon. A text that looks like this costs a search, and stays.
const NULL_ENTRY = /[[,]\s*null\s*[,\]]/;

/** Reads an answer. An entry that can't belong to its list costs only itself, and not the screen that shows it. */
export function parseAnswer(text: string): unknown {
  const value: unknown = JSON.parse(text);
  return withRecordsOnly(NULL_ENTRY.test(text) ? withoutNulls(value) : value);
}
