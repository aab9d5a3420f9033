/** What a screen reader says of a row or a card as a whole: its visible texts in reading order. */
export const joinA11y = (...texts: readonly (string | false | null | undefined)[]): string =>
  texts.filter(Boolean).join(', ');
