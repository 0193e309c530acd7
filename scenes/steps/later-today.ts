const HOUR_MS = 3_600_000;
const eastOfUtc = 12 - new Date().getUTCHours();

/** For a phone where it is noon: there `laterToday` is today, whenever this runs. */
export const atNoon = { timeZone: `Etc/GMT${eastOfUtc > 0 ? '-' : '+'}${Math.abs(eastOfUtc)}` };

export const laterToday = (): string => new Date(Date.now() + 6 * HOUR_MS).toISOString();
