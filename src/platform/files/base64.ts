const PIECE = 0x8000;

export function toBase64(bytes: Uint8Array): string {
  let binary = '';
  // All at once there would be too many arguments for one call.
  for (let at = 0; at < bytes.length; at += PIECE) {
    binary += String.fromCharCode(...bytes.subarray(at, at + PIECE));
  }
  return btoa(binary);
}

/** How many bytes a text in base64 stands for. */
export const bytesOf = (base64: string): number =>
  Math.floor((base64.length * 3) / 4) - (/=*$/.exec(base64)?.[0].length ?? 0);
