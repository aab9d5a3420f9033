/** The version of a person's photo as a record has it: null for no photo, undefined when the record does not say. */
export const photoVField = (value: unknown): number | null | undefined =>
  value === null || Number.isInteger(value) ? (value as number | null) : undefined;
