import type { AlertKind } from '../../../../src/features/founders/data/alertKinds';
import type { Json, State } from '../../area';
import type { Lang } from '../reports/report';

/** What the company's records say now. Whether it was hidden or done is kept beside it. */
export interface Found {
  readonly id: string;
  readonly kind: AlertKind;
  readonly severity: 1 | 2 | 3 | 4;
  readonly facts: Json;
  /** In dinars. */
  readonly impact?: number;
  /** The day on which it became one. */
  readonly since: string;
  /** Made only for the alert's own page. */
  readonly evidence: () => Json;
}

/** Names come in the founder's language. */
export type Finder = (state: State, lang: Lang) => readonly Found[];

export const perStoreOf = <Value>(valueOf: (store: 10 | 20) => Value) => ({ 10: valueOf(10), 20: valueOf(20) });
