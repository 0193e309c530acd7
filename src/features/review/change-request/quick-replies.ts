const linesOf = (note: string): string[] =>
  note
    .split(/\r?\n/)
    .map((line) => line.trim())
    .filter(Boolean);

/** The replies that stand in the note as lines of their own. */
export function usedReplies(note: string, replies: readonly string[]): string[] {
  const lines = linesOf(note);
  return replies.filter((reply) => lines.includes(reply));
}

/** Takes the reply out of the note, or adds it as the last line. */
export function toggleReply(note: string, reply: string): string {
  const lines = linesOf(note);
  const rest = lines.filter((line) => line !== reply);
  return (rest.length < lines.length ? rest : [...lines, reply]).join('\n');
}
