import type { UseArea } from './hubRow';

/** The areas that have services of their own, one line each. */
export const AREAS: readonly UseArea[] = [];
