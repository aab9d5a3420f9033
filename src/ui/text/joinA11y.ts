import { detectScript } from './fonts';

/** What a screen reader says of a row or a card as a whole: its visible texts in reading order. */
export function joinA11y(...texts: readonly (string | false | null | undefined)[]): string {
  const parts = texts.filter(Boolean);
  return parts.join(detectScript(parts.join('')) === 'arabic' ? '، ' : ', ');
}
