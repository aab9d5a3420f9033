/** Class names in one text; those that do not apply are left out. */
export const cn = (...parts: readonly (string | false | null | undefined)[]): string => parts.filter(Boolean).join(' ');
