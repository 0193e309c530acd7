/** Notifications of these types tell of a message in a chat. */
export const MESSAGE_TYPES: readonly unknown[] = [
  'comment_created',
  'reply_created',
  'direct_message_created',
];
