export function initialsOf(name: string | null): string {
  const [first, ...others] = (name ?? '').split(/\s+/).filter(Boolean);
  if (!first) return '?';
  const last = others.at(-1);
  return (last ? first.charAt(0) + last.charAt(0) : first.slice(0, 2)).toUpperCase();
}
