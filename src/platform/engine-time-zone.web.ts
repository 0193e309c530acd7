// In a browser, `Date` follows the device to another time zone.

export const isElsewhere = (): boolean => false;

export const startAnew = async (): Promise<void> => undefined;
