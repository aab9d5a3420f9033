import { targetsApply } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import type { TeamBlock } from '@/features/sales/summary';
import { type FaceOptions, teamItems } from '@/features/sales/teamItems';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { notSetItem } from './myTargetsVM';

/** A leader's month against the team's targets. It is always this month's, so it has no chips. */
export function teamLeaderTargetItems(ctx: ViewContext, team: TeamBlock, options: FaceOptions): ReadItem[] {
  const isSet = team.members.some((member) => (member.sku_target_pieces ?? 0) > 0);
  if (!isSet || !targetsApply(options.period)) return [notSetItem(ctx)];
  return teamItems(ctx, team, options).filter(({ type }) => type !== 'chips');
}
