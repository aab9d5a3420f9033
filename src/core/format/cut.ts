/** At most `max` long as `length` and a field's `maxLength` count, and never with half a character at its end. */
export const cut = (text: string, max: number): string =>
  text.length <= max ? text : text.slice(0, Math.max(0, max)).replace(/[\uD800-\uDBFF]$/, '');
