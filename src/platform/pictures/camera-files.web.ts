/** A browser doesn't end the page while its camera is open. */
export const photoSince = async (_time: number): Promise<string | null> => null;
