import type { GroupKey } from '@/core/feature/area';
import { tx, type ViewContext } from '@/core/format/viewContext';

import type { HubCardGroup } from './r1HubVM';

export interface HubChip {
  readonly key: GroupKey | 'all';
  readonly label: string;
}

const ORDER = ['requests', 'work', 'field', 'sales', 'hr_admin', 'company', 'settings'] as const;
/** Two groups may share a chip. */
const SHARED: Partial<Record<GroupKey, GroupKey>> = { my_team: 'field', collect: 'sales' };
const chipOf = ({ key }: HubCardGroup): GroupKey => SHARED[key] ?? key;

/** With a single one there is nothing to choose, and so none. */
export function hubChips(ctx: ViewContext, groups: readonly HubCardGroup[]): readonly HubChip[] {
  const present = new Set(groups.map(chipOf));
  const chips = ORDER.flatMap((key) => {
    const label = present.has(key) && tx(ctx, `services.chip_${key}`);
    return label ? [{ key, label }] : [];
  });
  const all = tx(ctx, 'services.chip_all');
  return all && chips.length > 1 ? [{ key: 'all', label: all }, ...chips] : [];
}

export const filterGroups = (groups: readonly HubCardGroup[], chip: HubChip['key']): readonly HubCardGroup[] =>
  chip === 'all' ? groups : groups.filter((group) => chipOf(group) === chip);
