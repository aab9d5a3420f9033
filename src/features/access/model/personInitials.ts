const ARABIC = /[\u0600-\u06FF]/;

/** Arabic letters would join into a word without the space between them. */
export function personInitials(name: string): string {
  const letters = name
    .trim()
    .split(/\s+/)
    .slice(0, 2)
    .map((word) => Array.from(word)[0] ?? '');
  return letters.some((letter) => ARABIC.test(letter)) ? letters.join(' ') : letters.join('').toUpperCase();
}
