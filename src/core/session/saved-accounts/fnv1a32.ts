/** A short fingerprint of a text, in hexadecimal. Tells texts apart; keeps nothing secret. */
export function fnv1a32(text: string): string {
  let hash = 2_166_136_261;
  for (let at = 0; at < text.length; at++) hash = Math.imul(hash ^ text.charCodeAt(at), 16_777_619);
  return (hash >>> 0).toString(16);
}
