const names = new WeakMap<object, string>();

/** Remembers an answer's ETag. Applying a change to the answer makes a new object, which has no ETag. */
export function nameAnswer(content: object, name: string | null): void {
  if (name) names.set(content, name);
}

export const answerName = (content: object): string | undefined => names.get(content);
