type Part = string | null | undefined | false;

/** The parts of a meta line that are there; null when none is. */
export const joined = (...parts: readonly Part[]): string | null => parts.filter(Boolean).join(' · ') || null;

/** With the comma of the language. Give each name isolated (`run`). */
export const joinNames = (names: readonly Part[], lang: string): string =>
  names.filter(Boolean).join(lang === 'ar' ? '، ' : ', ');
