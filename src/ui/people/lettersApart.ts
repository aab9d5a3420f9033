const ARABIC = /^[\u0600-\u06FF]+$/;

/** Two Arabic initials would join into what reads as a word. */
export const lettersApart = (initials: string): string =>
  ARABIC.test(initials) ? initials.split('').join(' ') : initials;
