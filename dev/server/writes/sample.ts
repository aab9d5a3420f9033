import type { OnlineWrite } from '@/core/feature/onlineWrite';

import type { State } from '../area';
import type { Who } from '../people';

/** Of any body. */
export type AnyWrite = Omit<OnlineWrite, 'repeat'> & { readonly repeat: unknown };

export interface Made {
  readonly first: AnyWrite;
  /** The same, as somebody sends it who has seen a mistake. */
  readonly corrected: AnyWrite;
  /** The first as a form that was begun anew makes it, when it has a file: nothing of that is the same. */
  again?(): AnyWrite;
  /** What the servers have: a word for each record that tells the first from the corrected, or for the one setting. */
  shown(): Promise<readonly unknown[]>;
  /** The words for the two. */
  readonly words: readonly [first: unknown, corrected: unknown];
}

/** One write of the app, to be sent on a bad line. */
interface Sample {
  readonly who: Who;
  /** Who else may send the same. */
  readonly colleague?: Who;
  /** Nobody sends it a second time on purpose. */
  readonly isOnce?: true;
  /** Takes the way of the outbox when no answer comes at all. */
  readonly canWait?: true;
  /** The members that the answer's new record is sure to have; all of them, if not said. */
  readonly sure?: readonly string[];
  /** `n`: each case needs a subject of its own, such as another client. */
  make(n: number, state: State): Promise<Made> | Made;
}

/** What an area sends while somebody waits, by method and route, as the contract names them. */
export interface AreaWrites {
  readonly samples?: Readonly<Record<string, Sample>>;
  /** Why no sample is needed: it reads, or goes another way. */
  readonly others?: Readonly<Record<string, string>>;
}
