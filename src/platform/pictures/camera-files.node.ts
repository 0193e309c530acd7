/** The photo that a test's camera has stored. */
export const cameraFiles = { photo: null as string | null };

export const cameraFileSince = async (_time: number): Promise<string | null> => cameraFiles.photo;
