/*
 * Holds the emojis offered as reactions and sums up the reactions that a message received.
 */
import type { CommentReaction } from '@/data/api';

/**
 * The order matters: the first seven are also the quick choices. An emoji must not appear twice.
 */
export const REACTION_EMOJIS = [
  ...['👍', '❤️', '😂', '😮', '😢', '🙏', '🤢', '👏', '🔥', '🎉'],
  ...['😍', '🥰', '😘', '😊', '😁', '🤣', '😅', '🙂', '🙃', '😉'],
  ...['🤔', '🫡', '😎', '🥳', '😡', '🤯', '😴', '👎', '👌', '💪'],
  ...['🙌', '🤝', '💯', '✨', '⭐', '💔', '✅', '❌', '🚀', '👀'],
];

export const QUICK_REACTION_EMOJIS = REACTION_EMOJIS.slice(0, 7);

/** Each emoji once, in the order in which it first came, with how many chose it. */
export function countReactions(reactions: CommentReaction[] = []): { emoji: string; count: number }[] {
  // A Map keeps the place of a key's first insertion, so raising a count doesn't move its emoji.
  const counts = new Map<string, number>();
  for (const { emoji } of reactions) counts.set(emoji, (counts.get(emoji) ?? 0) + 1);
  return [...counts].map(([emoji, count]) => ({ emoji, count }));
}

export const ownReaction = (
  reactions: CommentReaction[] | undefined,
  email: string | undefined,
): string | undefined => reactions?.find(({ userEmail }) => userEmail === email)?.emoji;
