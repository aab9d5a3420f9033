import type { PaceTone } from '@/ui/chart/chartColors';
import type { ChangeFigure } from '@/ui/chart/DeltaPill';
import type { TargetBarSpec } from '@/ui/chart/TargetBar';

import type { PeekView } from './peekOf';

/** A row of a ranking in either source. */
export interface ShareRow {
  readonly key: string;
  readonly rank: number | null;
  readonly title: string;
  readonly meta: string | null;
  /** At the end of the second line, in place of `share`. */
  readonly metaEnd?: ChangeFigure | null;
  readonly value: string | null;
  readonly unit: string | null;
  readonly share: string | null;
  readonly fill: number | null;
  /** Colours `fill`. */
  readonly pace?: PaceTone;
  /** Against a target, in place of `fill`. */
  readonly bar?: TargetBarSpec | null;
  readonly peek: PeekView | null;
  readonly target: string | null;
}

export function paceBand(pct: number, expected: number | null | undefined): PaceTone {
  const gap = pct - (expected ?? 100);
  return gap >= 0 ? 'green' : gap >= -15 ? 'amber' : 'red';
}
