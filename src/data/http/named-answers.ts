const names = new WeakMap<object, string>();

/** Remembers what the server calls an answer. With a change laid over it, it is another one, without a name. */
export function nameAnswer(content: object, name: string | null): void {
  if (name) names.set(content, name);
}

export const answerName = (content: object): string | undefined => names.get(content);
