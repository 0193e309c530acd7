/**
 * Reads the whole body as text. Calls `onPiece` whenever a piece of it has arrived, unless this JavaScript engine
 * can't decode pieces.
 */
export async function readBody(response: Response, onPiece: () => void): Promise<string> {
  const reader = typeof TextDecoder === 'undefined' ? null : response.body?.getReader();
  if (!reader) return response.text();
  const decoder = new TextDecoder();
  let text = '';
  for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
    onPiece();
    text += decoder.decode(piece.value, { stream: true });
  }
  return text + decoder.decode();
}
