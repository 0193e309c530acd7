/** A time that is still to come today, whenever this runs. */
export function laterToday(): string {
  // What the phone's clock shows: this computer may be in another time zone.
  const shown = new Date(new Date().toLocaleString('en-US', { timeZone: 'Europe/Warsaw' }));
  const left = new Date(shown).setHours(24, 0, 0, 0) - shown.getTime();
  return new Date(Date.now() + left / 2).toISOString();
}
