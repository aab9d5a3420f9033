/** The id of a sample client, by its number. */
export const clientIdOf = (no: number): string => `c0000000-0000-4000-8000-${String(no).padStart(12, '0')}`;
