type Failure = 'cacheRead' | 'cachePersist' | 'preload';

let wordingOf = (failure: Failure): string => failure;

/** Sets the texts of the log messages, since this layer can't import the dictionaries. */
export function connectConversationTexts(wording: (failure: Failure) => string): void {
  wordingOf = wording;
}

export const logFailure = (failure: Failure, error: unknown): void =>
  console.error(wordingOf(failure), error);
