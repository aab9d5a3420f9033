import { oneOf } from '@/core/feature/parse';

import { PERIOD_CHIPS, type PeriodChip } from './periodChips';
import type { ChipGroup } from './visitsItem';

/** What the chips of a visits page are set to. */
export interface Choices {
  readonly chip: PeriodChip;
  readonly team: string | null;
  readonly supervisor: string | null;
  readonly tier: string | null;
  readonly filter: string;
  readonly flagged: boolean;
  /** By the key of a team leader's group. */
  readonly open: Readonly<Record<string, boolean>>;
}

/** What a link may ask for. */
export interface Opening {
  readonly flagged: boolean;
  readonly period?: string | null;
}

const chipOf = (key: unknown): PeriodChip => oneOf(key, PERIOD_CHIPS) ?? 'month';

export const firstChoices = ({ flagged, period }: Opening): Choices => ({
  chip: chipOf(period),
  team: null,
  supervisor: null,
  tier: null,
  filter: flagged ? 'flagged' : 'all',
  flagged,
  open: {},
});

export function choose(held: Choices, group: ChipGroup, key: string): Choices {
  switch (group) {
    case 'period':
      return { ...held, chip: chipOf(key) };
    case 'team':
      return { ...held, team: key || null, supervisor: null };
    case 'supervisor':
      return { ...held, supervisor: key || null, team: null };
    case 'tier':
      return { ...held, tier: key || null };
    case 'filter':
      return { ...held, filter: key };
    case 'team_flag':
      return { ...held, flagged: key === 'flagged' };
    default:
      return { ...held, open: { ...held.open, [key]: group === 'open' } };
  }
}
