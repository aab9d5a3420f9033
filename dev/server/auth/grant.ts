import { perState } from '../area';

/** Leave to look at the app as somebody else, for as long as the owner's session lives. */
export interface Grant {
  readonly id: string;
  readonly secret: string;
  /** The id of the session that asked. */
  readonly owner: string;
  readonly viewed: string;
  readonly until: number;
}

export const grantsOf = perState(() => new Map<string, Grant>());
