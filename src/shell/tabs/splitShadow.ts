/** The shadows around a surface, and those inside its edge, which have to lie above its fill. */
export function splitShadow(shadow: string): { outer: string; inner: string } {
  const parts = shadow.split(/,(?![^(]*\))/).map((part) => part.trim());
  const isInner = (part: string) => part.startsWith('inset');
  return { outer: parts.filter((part) => !isInner(part)).join(', '), inner: parts.filter(isInner).join(', ') };
}
