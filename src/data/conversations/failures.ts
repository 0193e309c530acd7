type Failure = 'cacheRead' | 'cachePersist' | 'preload';

let wordingOf = (failure: Failure): string => failure;

/** The dictionaries lie above this layer. */
export function connectConversationTexts(wording: (failure: Failure) => string): void {
  wordingOf = wording;
}

export const logFailure = (failure: Failure, error: unknown): void =>
  console.error(wordingOf(failure), error);
