/** A slow browser hands on a page's last messages when the page is gone; for so long they are taken. */
export const LATE_MESSAGES_MS = 3000;
