/** A browser doesn't end the page while its camera is open. */
export const cameraFileSince = async (_time: number): Promise<string | null> => null;
