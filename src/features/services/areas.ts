import type { UseArea } from './area';

/** The areas that have services of their own, one line each. */
export const AREAS: readonly UseArea[] = [];
